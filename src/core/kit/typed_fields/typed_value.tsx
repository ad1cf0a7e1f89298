import { Attachments } from '../display/attachments'
import { Gallery } from '../display/gallery'
import { plainText } from '../display/plain_text'
import { RichText } from '../display/rich_text'
import { fieldTypes } from './field_types'

/** A field of a record, as a list or a detail shows it. */
export interface ShownField {
  fileName: string
  fileDisplayName: string
  fileType?: number | string
}

export type TypedRecord = Record<string, unknown>

interface StoredFile {
  name: string
  url: string
}

function looksOf(type: ShownField['fileType'], value: unknown) {
  const { shown = 'text' } = fieldTypes[Number(type)] ?? {}
  // A list of files may be a text where a record is old.
  return shown === 'markup' || Array.isArray(value) ? shown : 'text'
}
/** A nought or a switch that is off counts as empty, unless `noughts` are values of their own. */
function isEmpty(value: unknown, noughts?: boolean): boolean {
  if (value === 0 || value === false) return !noughts
  return !value || (Array.isArray(value) && !value.length)
}

const textOfValue = (value: unknown) => (typeof value === 'boolean' ? (value ? '是' : '否') : String(value))

const plain = {
  markup: plainText,
  files: (files: StoredFile[]) => files.map(({ name }) => name).join('、'),
  pictures: (pictures: unknown[]) => `${pictures.length}张图片`,
  text: textOfValue,
}

/** The value of a field on one line of a list; nothing for an empty one. */
export function plainValue({ fileName, fileType }: ShownField, record: TypedRecord, noughts?: boolean): string {
  const value = record[fileName]
  return isEmpty(value, noughts) ? '' : plain[looksOf(fileType, value)](value as never)
}

const drawn = {
  markup: (markup: string) => <RichText markup={markup} />,
  files: (files: StoredFile[]) => (
    <Attachments files={files.map(({ name, url }) => ({ id: url, address: url, name }))} registry="articles" />
  ),
  pictures: (pictures: StoredFile[]) => <Gallery pictures={pictures.map(({ url }) => url)} group />,
  text: (value: unknown) => <span class="whitespace-pre-line">{textOfValue(value)}</span>,
}

interface TypedValueProps {
  type: ShownField['fileType']
  value: unknown
  noughts?: boolean
}

/** A value as the type of its field, named by its code, is shown. */
export function TypedValue({ type, value, noughts }: TypedValueProps) {
  if (isEmpty(value, noughts)) return <span class="text-faint">暂无</span>
  return drawn[looksOf(type, value)](value as never)
}

interface RecordFieldsProps {
  fields: ShownField[]
  record: TypedRecord
  noughts?: boolean
}

/** A record field by field. */
export function RecordFields({ fields, record, noughts }: RecordFieldsProps) {
  return (
    <dl class="px-4">
      {fields.map(({ fileName, fileDisplayName, fileType }) => (
        <div key={fileName} class="border-b border-line py-3">
          <dt class="pb-1 text-sm text-muted">{fileDisplayName}：</dt>
          <dd class="wrap-anywhere">
            <TypedValue type={fileType} value={record[fileName]} noughts={noughts} />
          </dd>
        </div>
      ))}
    </dl>
  )
}
