import { storedAddress } from '../../core/client/stored_files'
import { ArticleRow } from '../../core/kit/display/article_row'
import { Avatar } from '../../core/kit/display/avatar'

/** What the deeds are opened with. */
export interface HonourParams {
  /** The honour. */
  activityid?: string
}

/** An honour that a person or a department has received. */
export interface HonourRecord {
  _id: string
  /** What they were honoured as or for. */
  name: string
  objectiveName: string
  /** Branch of an honoured person. */
  bumenName?: string
  userimage?: string
  fromtRecordTime: string
  /** The deeds, as markup. */
  explain?: string
}

interface Props {
  honour: HonourRecord
  onTap: () => void
}

export function PersonHonourRow({ honour, number, onTap }: Props & { number: number }) {
  const { name, objectiveName, bumenName, userimage } = honour
  return (
    <button
      type="button"
      class="flex min-h-[68px] w-full items-center gap-3 border-b border-line px-4 py-2.5 text-left"
      onClick={onTap}
    >
      <span class="min-w-5 flex-none text-center text-muted tabular-nums">{number}</span>
      <Avatar class="size-11" fileId={userimage} />
      <span class="min-w-0 flex-1 leading-snug">
        <span class="block">
          {objectiveName}
          {bumenName && `(${bumenName})`}
        </span>
        <span class="mt-0.5 block text-sm text-muted">{name}</span>
      </span>
    </button>
  )
}

export function DepartmentHonourRow({ honour, onTap }: Props) {
  const { name, objectiveName, userimage, fromtRecordTime } = honour
  return (
    <ArticleRow
      picture={userimage && storedAddress(userimage)}
      title={objectiveName}
      summary={name}
      time={fromtRecordTime}
      onTap={onTap}
    />
  )
}
