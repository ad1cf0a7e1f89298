import { defineComponent, type PropType } from 'vue'
import { files } from '../../../platform/files'
import { showChoice } from '../../../platform/windows/dialogs'
import { storedAddress } from '../../client/stored_files'
import { useVek, type Vek } from '../../client/vek'
import { Icon } from '../display/icon'

export interface Picture {
  /** Where it can be shown. */
  address: string
  /** Its file id; a new picture gets one when it is uploaded. */
  id?: string
  /** Where a new picture lies on the phone. */
  path?: string
  /** It moves. */
  film?: true
}

/** What a record holds already, by ids; some records bring the addresses along, in the same order. */
export const storedPictures = (ids?: string[], addresses?: string[]): Picture[] =>
  (ids ?? []).map((id, at) => ({ address: addresses?.[at] ?? storedAddress(id), id }))

const underWay = new WeakMap<Picture[], Promise<boolean>>()

/**
 * Uploads the new ones, and answers whether all are there; a failure has been told. Of one list a single upload is
 * under way at a time, so that nothing travels twice.
 */
export function uploadPictures(vek: Vek, pictures: Picture[], isPublic = false, uncut = false): Promise<boolean> {
  const before = underWay.get(pictures)
  const upload = () => uploadNew(vek, pictures, isPublic, uncut)
  const turn = before ? before.then(upload) : upload()
  underWay.set(pictures, turn)
  return turn
}

async function uploadNew(vek: Vek, pictures: Picture[], isPublic: boolean, uncut: boolean): Promise<boolean> {
  // What an earlier try has uploaded is there already.
  const waiting = pictures.filter(({ path, id }) => path && !id)
  if (!waiting.length) return true
  const paths = waiting.map(({ path }) => path!)
  const style = uncut || waiting[0].film ? '' : 'square'
  const ids = await new Promise<string[] | null>(done =>
    vek.uploadFiles(paths, !isPublic, style, done, { ended: () => done(null) }),
  )
  for (const [at, picture] of waiting.entries()) picture.id = ids?.[at]
  return !!ids
}

/** The ids of uploaded pictures, joined; `newFirst` names the new ones before those that were stored. */
export function pictureIds(pictures: Picture[], newFirst?: boolean): string {
  const inOrder = newFirst ? [...pictures].sort((a, b) => Number(!!b.path) - Number(!!a.path)) : pictures
  return inOrder.flatMap(({ id }) => id ?? []).join()
}

/** Tiles of pictures, each with its delete mark, and the tile that adds more. */
export const PictureField = defineComponent({
  props: {
    /** Is changed in place. New ones travel only when the form is sent. */
    pictures: { type: Array as PropType<Picture[]>, required: true },
    limit: { type: Number, default: 9 },
    /** So many can be picked at once whatever room there is; those without room are left out. */
    picks: Number,
    /** They come from the gallery alone. */
    gallery: Boolean,
    /** They come from the gallery, and travel now; one that did not arrive goes with the form. */
    atOnce: String as PropType<'private' | 'public'>,
    /** With `atOnce`: they may also come from the camera, and one that does not arrive never shows. */
    camera: Boolean,
    /** The tile that adds stands before the pictures and stays when there is no room. */
    addFirst: { type: Boolean, default: undefined },
    /** One film may stand in place of the pictures. */
    films: Boolean,
    /** Stored ones stay. */
    firm: Boolean,
  },
  setup(props) {
    const vek = useVek()
    const hasFilm = () => !!props.pictures[0]?.film
    const galleryOnly = props.gallery || (!!props.atOnce && !props.camera)
    const addFirst = props.addFirst ?? galleryOnly
    const room = () => props.limit - props.pictures.length

    async function take(path: string, film?: true, pictures = props.pictures): Promise<void> {
      const address = await files.address(path, film && 'video/mp4')
      const fits = film ? !props.pictures.length : room() > 0 && !hasFilm()
      if (!address || !fits) return
      pictures.push({ address, path, film })
    }
    const pictures = (source: typeof vek.pickFileUpload) => async () => {
      if (hasFilm()) return vek.alert('已经存在视频！不能上传图片！')
      const chosen = props.camera ? [] : props.pictures
      await source(props.picks ?? room(), path => take(path, undefined, chosen))
      if (!props.atOnce || vek.gone()) return
      const isPublic = props.atOnce === 'public'
      if (!props.camera) return void uploadPictures(vek, chosen, isPublic)
      for (const picture of chosen) {
        const arrived = !vek.gone() && (await uploadPictures(vek, [picture], isPublic))
        if (arrived && !vek.gone()) props.pictures.push(picture)
        else files.release(picture.address)
      }
    }
    const film = () =>
      props.pictures.length && !hasFilm()
        ? vek.alert('已经存在图片！不能上传视频！')
        : vek.uploadVideoFromCamera(1 - props.pictures.length, path => take(path, true))
    const fromGallery = pictures(vek.pickFileUpload)
    const sources: Record<string, () => unknown> = {
      拍照: pictures(vek.uploadPictureFromCamera),
      ...(props.films && { 录像: film }),
      从手机相册选择: fromGallery,
    }
    async function add(): Promise<void> {
      if (galleryOnly) return fromGallery()
      const source = await showChoice('', Object.keys(sources))
      if (source && !vek.gone()) sources[source]()
    }
    vek.window.on('unload', () => {
      for (const { address, path } of props.pictures) if (path) files.release(address)
    })

    const addTile = () => (
      <button
        key="add"
        type="button"
        class="picture-tile grid place-content-center justify-items-center border border-dashed border-faint text-muted"
        aria-label={galleryOnly ? undefined : '添加图片'}
        onClick={add}
      >
        <Icon name="camera" />
        {galleryOnly && <span class="w-[4em] text-xs leading-tight">点击上传图片</span>}
      </button>
    )
    return () => (
      <div class="grid grid-cols-3 gap-3">
        {addFirst && addTile()}
        {props.pictures.map(({ address, film, path }, at) => (
          <div key={address} class="picture-tile">
            {film ? (
              <video
                src={address}
                aria-label="视频"
                class="size-full object-cover"
                muted
                playsinline
                preload="metadata"
              />
            ) : (
              <img src={address} alt={`图片${at + 1}`} class="size-full object-cover" />
            )}
            {(path || !props.firm) && (
              <button
                type="button"
                class="picture-remove"
                aria-label={film ? '删除视频' : `删除图片${at + 1}`}
                onClick={() => props.pictures.splice(at, 1)}
              >
                <Icon name="close" />
              </button>
            )}
          </div>
        ))}
        {!addFirst && room() > 0 && addTile()}
      </div>
    )
  },
})
