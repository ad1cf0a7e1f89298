/*
 * Shows a study document with an icon, its title and its size, and offers to open or download it.
 * Both buttons work on the same file and registry, derived from the item, so a copy kept by one is
 * found by the other.
 */
import { Button } from 'vant'
import { useVek } from '../../core/client/vek'
import { openDocument } from './open_document'
import { documentRegistry, fileOf, type StudyItem, sizeText } from './study_item'

/** What a document is, by the end of its file's name. */
const looks = [
  { ending: /docx?$/i, letter: 'W', colour: '#2b5fb4' },
  { ending: /xlsx?$/i, letter: 'X', colour: '#1f7a48' },
  { ending: /pdf$/i, letter: 'PDF', colour: '#c8372d' },
  { ending: /$/, letter: '', colour: '#7b828c' },
]

function FileIcon({ fileid }: { fileid: string }) {
  // The first match wins, and the last pattern fits every text, so something is always found, even
  // for an empty id. Case does not matter: plan.DOCX gets the W, while notes.txt falls through to
  // the grey sheet with lines.
  const { letter, colour } = looks.find(({ ending }) => ending.test(fileid))!
  return (
    <svg class="size-24" viewBox="0 0 48 48" aria-hidden="true">
      <path d="M10 4h20l9 9v31H10Z" fill={colour} />
      <path d="M30 4v9h9Z" fill="#fff" opacity=".55" />
      {letter ? (
        <text
          x="24.5"
          y="33"
          font-size={letter.length > 1 ? 11 : 18}
          font-weight="600"
          text-anchor="middle"
          fill="#fff"
        >
          {letter}
        </text>
      ) : (
        <path d="M17 22h15M17 28h15M17 34h9" stroke="#fff" stroke-width="2" />
      )}
    </svg>
  )
}

/** A document of the study library: downloaded once, and from then on opened from the phone. */
export function DocumentFile({ item }: { item: StudyItem }) {
  const vek = useVek()
  const { title, fileid = '', size } = item
  const [file, registry] = [fileOf(item), documentRegistry(item)]

  async function keep(): Promise<void> {
    // The kept copy has to be looked up first, since the message takes the place of a download.
    // The download itself is not awaited, so keep ends while it may still be running.
    if (await vek.keptCopy(file, registry)) vek.toast('已下载成功过!')
    else vek.downloadOnce(file, registry)
  }
  return (
    <div class="flex flex-col items-center px-6 py-10 text-center">
      <FileIcon fileid={fileid} />
      <h2 class="mt-5 text-lg font-medium wrap-anywhere">{title}</h2>
      <p class="mt-1 text-sm text-muted">{sizeText(size)}</p>
      <div class="mt-8 grid w-full max-w-72 gap-3">
        <Button type="primary" block onClick={() => openDocument(vek, file, registry)}>
          打开
        </Button>
        <Button block onClick={keep}>
          下载
        </Button>
      </div>
    </div>
  )
}
