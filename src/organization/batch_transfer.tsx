/*
 * Collects a reason, a target organisation and a list of people, asks for confirmation and sends
 * the transfer as one request. The target and the people are chosen in other windows, whose
 * answers come back as the toBumen and joinpeople events and are stored in form. From there ask
 * checks the input and opens the dialog, and the dialog's confirm button runs send.
 */
import { Button, CellGroup, Dialog, Field } from 'vant'
import { Virtualizer } from 'virtua/vue'
import { defineComponent, shallowReactive } from 'vue'
import { type DataResult, same } from '../core/client/records'
import { orNone } from '../core/client/texts'
import { useVek } from '../core/client/vek'
import { ChoiceField } from '../core/kit/forms/choice_field'
import { submit } from '../core/kit/forms/submission'
import { Page } from '../core/kit/page/page'
import { TitleButton } from '../core/kit/page/title_button'
import { frameworkTypes, type OrganizationParams, type PersonItem, type PickerParams } from './organization_record'

interface Target {
  id?: string
  name: string
}

/** Moves several people at once from their organisations into another one. */
export default defineComponent(() => {
  const vek = useVek()
  vek.window.renews = 'never'
  const actCode = vek.getParam('actCode')
  const frameworkType = vek.getParam('frameworkType') ?? '0'
  // A type without an entry falls back to entry 0. The cast only satisfies the type checker and
  // does not limit the number.
  const organization = frameworkTypes[Number(frameworkType) as 0] ?? frameworkTypes[0]
  // Only these top fields are tracked, so target and people have to be replaced whole; a change
  // inside them would not redraw the page.
  const form = shallowReactive({
    reason: '',
    target: { name: '' } as Target,
    people: [] as PersonItem[],
    summary: '',
    asking: false,
    sending: false,
  })
  /** The target that the user chose last; the one that stands there at first was chosen by nobody. */
  let picked: Target | undefined

  vek.ajax<DataResult<{ bumenId: string; bumenName: string }>>(
    'zTreeData/findUserRoleBumenByActCode',
    { actCode },
    answer => {
      const { bumenId, bumenName } = answer?.data ?? {}
      // The answer may come after the user has chosen, and must not overwrite that choice. An
      // answer without data leaves the name empty, which later counts as no target.
      if (!picked) form.target = { id: bumenId, name: String(bumenName ?? '').trim() }
    },
  )

  vek.window.on('toBumen', ({ peoplesectionid, sectionname }: Record<string, string>) => {
    // Another target empties the people and the text that stands for them; the same one picked
    // again leaves both alone. The comparison has to come before picked is overwritten.
    if (!same(picked?.id, peoplesectionid)) Object.assign(form, { people: [], summary: '' })
    picked = { id: peoplesectionid, name: sectionname.trim() }
    form.target = picked
  })
  vek.window.on('joinpeople', ({ selectArr, joinpeople }: { selectArr: PersonItem[]; joinpeople: string }) => {
    // The page shows the summary while sending uses the people, so the two have to change
    // together.
    Object.assign(form, { people: selectArr, summary: joinpeople.trim() })
  })

  // Hands over picked and not form.target, so a target that was merely suggested does not reach
  // the chooser as the user's choice.
  const chooseTarget = () =>
    vek.open('generalBranch.html', {
      peoplesectionid: picked?.id,
      sectionname: picked?.name,
      type: 0,
      actCode,
    } satisfies PickerParams)
  function choosePeople(): void {
    if (!form.target.name) return vek.toast('请选择目标组织')
    const selectArr = form.people.length ? form.people : undefined
    vek.open('joinpeople.html', { actCode, selectArr } satisfies PickerParams)
  }

  // The checks follow the order of the fields on the page, and only the first that fails speaks.
  function ask(): void {
    if (!form.reason.trim()) return vek.toast('请输入原因')
    if (!form.target.name) return vek.toast('请选择目标组织')
    if (!form.people.length) return vek.toast('请选择人员')
    form.asking = true
  }
  function send(): void {
    // While the box fades out a second tap may come.
    if (form.sending) return
    form.sending = true
    // The ids travel as one string: people with the ids a, b and c become 'a,b,c'.
    const fields = {
      frameworkType,
      reason: form.reason.trim(),
      toOrganizationId: form.target.id,
      userIdList: form.people.map(({ _id }) => _id).join(','),
    }
    const done = () => {
      vek.toast('接转成功')
      vek.closeMe()
    }
    // Until this runs the button shows loading and send returns at once.
    const ended = () => {
      form.sending = false
    }
    submit(vek, 'organization/organizaeBulkTransfers', fields, done, { ended })
  }

  const marked = (text: unknown) => <span class="text-bad">[{orNone(text)}]</span>
  // The organisation to be left is read from the field named by the framework type's entry, so the
  // sentence fits the kind of transfer.
  const sentence = (person: PersonItem) => (
    <p class="px-6 py-1">
      确定要将{marked(person.name)}，从组织{marked(person[organization.field])},接转到{marked(form.target.name)}
    </p>
  )

  const slots = {
    actions: () => (
      <TitleButton
        text="历史记录"
        onTap={() => vek.open('historyList.html', { frameworkType } satisfies OrganizationParams)}
      />
    ),
    default: () => (
      <>
        <CellGroup inset class="mt-3!">
          <Field
            v-model={form.reason}
            label="转接原因"
            placeholder="请填写转接原因"
            type="textarea"
            rows={3}
            autosize
          />
          <ChoiceField label="目标组织" value={form.target.name} placeholder="请选择目标组织" onTap={chooseTarget} />
          <ChoiceField label="转接人员" value={form.summary} placeholder="请选择人员" onTap={choosePeople} />
        </CellGroup>
        <Dialog
          v-model:show={form.asking}
          title="提示"
          confirmButtonText="确定"
          showCancelButton
          closeOnClickOverlay
          closeOnPopstate={false}
          onConfirm={send}
        >
          {/* Of thousands of people only those in view are drawn. */}
          <div class="my-3 max-h-[50vh] overflow-y-auto">
            <Virtualizer data={form.people}>
              {{ default: ({ item }: { item: PersonItem }) => sentence(item) }}
            </Virtualizer>
          </div>
        </Dialog>
      </>
    ),
    // This button never sends by itself; send is reached through the dialog alone.
    foot: () => (
      <Button type="primary" block loading={form.sending} onClick={ask}>
        转出
      </Button>
    ),
  }
  return () => <Page title="组织关系批量接转" ground v-slots={slots} />
})
