import { onScopeDispose, shallowReactive } from 'vue'
import { showChoice } from '../../../platform/dialogs'
import { files } from '../../../platform/files'
import type { Vek } from '../../client/vek'
import { Icon } from '../display/icon'

export interface Picture {
  /** Where it can be shown. */
  address: string
  /** Its file id; a new picture gets one when it is uploaded. */
  id?: string
  /** Where a new picture lies on the phone. */
  path?: string
}

export type Pictures = ReturnType<typeof usePictures>

const added = (picture: Picture) => picture.path !== undefined

/**
 * The pictures of a form: stored ones and new ones, at most `limit` together. New ones travel only when the form is
 * sent.
 */
export function usePictures(vek: Vek, limit = 9) {
  const add = async (path: string) => {
    const address = await files.address(path)
    if (address && pictures.list.length < limit) pictures.list = [...pictures.list, { address, path }]
  }

  const sources: Record<string, typeof vek.pickFileUpload> = {
    拍照: vek.uploadPictureFromCamera,
    从手机相册选择: vek.pickFileUpload,
  }

  const pictures = shallowReactive({
    list: [] as Picture[],
    limit,
    /** Shows what a record holds already; ids and addresses run parallel. */
    show(ids: string[] | null | undefined, addresses: string[] | null | undefined) {
      pictures.list = (addresses ?? []).map((address, at) => ({ address, id: ids?.[at] }))
    },
    async add() {
      const source = await showChoice('', Object.keys(sources))
      if (source && !vek.gone()) sources[source](limit - pictures.list.length, add)
    },
    remove(picture: Picture) {
      pictures.list = pictures.list.filter(other => other !== picture)
    },
    /** Uploads the new ones; answers the ids of what the list holds, or null after saying that it failed. */
    async upload(): Promise<{ added: string[]; kept: string[] } | null> {
      const { list } = pictures
      // What an earlier try has uploaded is there already.
      const waiting = list.filter(picture => added(picture) && !picture.id)
      if (waiting.length) {
        const paths = waiting.map(({ path }) => path!)
        const ids = await new Promise<string[] | null>(done =>
          vek.uploadFiles(paths, true, 'square', done, { ended: () => done(null) }),
        )
        if (!ids) return null
        for (const [at, picture] of waiting.entries()) picture.id = ids[at]
      }
      const idsOf = (part: Picture[]) => part.flatMap(({ id }) => id ?? [])
      return { added: idsOf(list.filter(added)), kept: idsOf(list.filter(picture => !added(picture))) }
    },
  })

  onScopeDispose(() => {
    for (const { address, path } of pictures.list) if (path) files.release(address)
  })
  return pictures
}

interface Props {
  pictures: Pictures
  /** The tile that adds stands before the pictures and stays when there is no room. */
  addFirst?: boolean
}

/** Tiles of pictures, each with its delete mark, and the tile that adds more. */
export function PictureField({ pictures, addFirst }: Props) {
  const { list, limit } = pictures
  const addTile = (
    <button
      key="add"
      type="button"
      class="picture-tile grid place-items-center border border-dashed border-faint text-muted"
      aria-label="添加图片"
      onClick={pictures.add}
    >
      <Icon name="camera" />
    </button>
  )
  return (
    <div class="grid grid-cols-3 gap-3">
      {addFirst && addTile}
      {list.map((picture, at) => (
        <div key={picture.address} class="picture-tile">
          <img src={picture.address} alt={`图片${at + 1}`} class="size-full object-cover" />
          <button
            type="button"
            class="picture-remove"
            aria-label={`删除图片${at + 1}`}
            onClick={() => pictures.remove(picture)}
          >
            <Icon name="close" />
          </button>
        </div>
      ))}
      {!addFirst && list.length < limit && addTile}
    </div>
  )
}
