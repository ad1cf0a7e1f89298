/*
 * Shows what was entered for a term: scores first, then the text, pictures and file names.
 * Pictures and files take up room only when there are some, and the forms reuse FileList alone for
 * their attachments.
 */
import { storedAddress } from '../../core/client/stored_files'
import { Gallery } from '../../core/kit/display/gallery'
import { Icon } from '../../core/kit/display/icon'
import { type LabelRow, LabelRows } from '../../core/kit/display/label_rows'
import { Nothing } from '../../core/kit/page/section'
import type { CheckTerm } from './check_record'

/**
 * Lists names only, with nothing to tap. Without files it leaves an empty list, so callers check
 * the length first.
 */
export function FileList({ files }: { files?: CheckTerm['files'] }) {
  return (
    <ul>
      {files?.map(({ fileId, fileName }) => (
        <li key={fileId} class="flex gap-2 py-1 wrap-anywhere">
          <Icon name="clip" class="size-5! flex-none text-muted" />
          {fileName}
        </li>
      ))}
    </ul>
  )
}

/** What has been filled in for a term, to read. */
export function TermContent({ term, scores }: { term?: CheckTerm; scores: LabelRow[] }) {
  const { cont, images, files } = term ?? {}
  // Scores alone are enough to draw the rows; the text row is added only when there is a term.
  if (!term && !scores.length)
    return (
      <div class="bg-white px-4 py-3">
        <Nothing />
      </div>
    )
  return (
    <div class="bg-white pb-4">
      <LabelRows rows={[...scores, ...(term ? ([['填报内容', cont]] as const) : [])]} />
      {!!images?.length && (
        <div class="px-4 pt-3">
          <Gallery group pictures={images.map(({ fileId }) => storedAddress(fileId))} />
        </div>
      )}
      {!!files?.length && (
        <div class="px-4 pt-3">
          <FileList files={files} />
        </div>
      )}
    </div>
  )
}
