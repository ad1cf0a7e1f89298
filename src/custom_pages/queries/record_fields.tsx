/*
 * Turns the fields of a record into something to read, either as one line of text for a list or as
 * a full description list. Both ways look the field's type up through `typeOf`, and the full view
 * uses the result to pick a renderer from `shown`.
 */
import { type Attachment, Attachments, libraryFiles } from '../../core/kit/display/attachments'
import { Gallery } from '../../core/kit/display/gallery'
import { plainText } from '../../core/kit/display/plain_text'
import { RichText } from '../../core/kit/display/rich_text'
import { fieldTypes } from '../../core/kit/field_types'
import type { FoundRecord, ShownField } from './data_queries'

interface StoredFile {
  name: string
  url: string
}

/**
 * Undefined for a type that the table does not know; the full view then falls back to plain text.
 */
const typeOf = ({ fileType }: ShownField) => fieldTypes[Number(fileType)]?.shown

/** The value of a field on one line of a list; nothing for an empty one, and a nought counts as empty. */
export function plainValue(field: ShownField, record: FoundRecord): string {
  const text = String(record[field.fileName] || '')
  return typeOf(field) === 'markup' ? plainText(text) : text
}

const attachment = ({ name, url }: StoredFile): Attachment => ({ _id: url, fileId: url, fileNames: name })

/**
 * The keys must match the kinds that `fieldTypes` names. Files and pictures expect an array of
 * stored files.
 */
const shown = {
  markup: (value: unknown) => <RichText markup={String(value)} />,
  files: (value: unknown) => <Attachments files={(value as StoredFile[]).map(attachment)} registry={libraryFiles} />,
  pictures: (value: unknown) => <Gallery pictures={(value as StoredFile[]).map(({ url }) => url)} group />,
  text: (value: unknown) => <span class="whitespace-pre-line">{String(value)}</span>,
}

/** A record field by field, each shown by its type. */
export function RecordFields({ fields, record }: { fields: ShownField[]; record: FoundRecord }) {
  return (
    <dl class="px-4">
      {fields.map(field => {
        const value = record[field.fileName]
        // Null, "", 0 and [] all show 暂无 and never reach a renderer, while the string "0" is a
        // value.
        const empty = !value || (Array.isArray(value) && !value.length)
        return (
          <div key={field.fileName} class="border-b border-line py-3">
            <dt class="pb-1 text-sm text-muted">{field.fileDisplayName}：</dt>
            <dd class={['wrap-anywhere', empty && 'text-faint']}>
              {empty ? '暂无' : shown[typeOf(field) ?? 'text'](value)}
            </dd>
          </div>
        )
      })}
    </dl>
  )
}
