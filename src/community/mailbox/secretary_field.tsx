/*
 * A form field that shows the chosen secretary and opens a sheet with the list to choose from. It
 * keeps only whether the sheet is open; the choice goes out through onChoose and comes back as the
 * value prop, so the parent has to store it.
 */
import { Cell, Empty } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import type { Fields } from '../../core/client/request_client'
import { useVek } from '../../core/client/vek'
import { ChoiceField } from '../../core/kit/forms/choice_field'
import { FootSheet } from '../../core/kit/page/foot_sheet'
import { useList } from '../../core/kit/page/record'
import { part } from '../../core/kit/page/retry'
import type { SecretaryRecord } from './letter_record'

interface Props {
  endpoint: string
  fields?: Fields
  hint: string
  /** How someone is called whose mailbox has no name. */
  call: (secretary: SecretaryRecord) => string
  /** The first one is chosen from the start. */
  first?: boolean
  /** The chosen one, as text. */
  value?: string
  onChoose: (id: string, name: string) => void
}

/** The secretary that a letter is for, from a list at the foot of the screen. */
export const SecretaryField = defineComponent((props: Props) => {
  const vek = useVek()
  const open = shallowRef(false)
  // Endpoint and fields are read once at setup, so later changes to them are not followed. An
  // existing value is left alone, and an empty list chooses nobody.
  const secretaries = useList<SecretaryRecord>(vek, props.endpoint, props.fields, ([first]) => {
    if (props.first && first && !props.value) props.onChoose(first._id, props.call(first))
  })
  // Returns a handler, so setOpen(true) in the template opens nothing by itself. Opening asks for
  // the list again if it is missing or empty, and a filled list is kept.
  const setOpen = (shown: boolean) => () => {
    open.value = shown
    if (shown && !secretaries.value?.length) secretaries.load()
  }
  // A mailbox with a name is shown as that name followed directly by the secretary's; otherwise
  // the parent's call decides. The same text is shown in the row and reported on choosing.
  const row = (secretary: SecretaryRecord) => {
    const { _id, name, mailname } = secretary
    const text = mailname ? [mailname, name].join('') : props.call(secretary)
    const choose = () => {
      props.onChoose(_id, text)
      open.value = false
    }
    return <Cell key={_id} title={text} titleClass="wrap-anywhere" clickable onClick={choose} />
  }
  return () => (
    <>
      <ChoiceField label="收件人" required placeholder={props.hint} value={props.value} onTap={setOpen(true)} />
      <FootSheet label="收件人" show={open.value} onLeave={setOpen(false)}>
        <div class="max-h-[60vh] overflow-y-auto py-2">
          {part(secretaries, found => (found.length ? found.map(row) : <Empty description="暂无收件人" />))}
        </div>
      </FootSheet>
    </>
  )
})
