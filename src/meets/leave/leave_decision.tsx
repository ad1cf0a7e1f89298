/*
 * Shows one leave request and collects the verdict on it, for whichever of two endpoint families
 * the `meetings` prop selects. The matching edition supplies title, endpoint, parameter name and
 * layout, so the rest of the code branches on its flags and not on the prop. The loaded record
 * either leaves the form open or fills and closes it. From an open form, `ask` checks the input
 * and words the confirmation, then hands `send` to the popup as the step that posts the decision.
 */
import { Button, Field, Radio, RadioGroup } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { useConfirmPopup } from '../../core/kit/page/confirm_popup'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import type { AttendanceRecord, MeetingApi } from '../meeting_record'
import { finish, submit } from '../submit'
import { LeaveFacts } from './leave_record'

interface Edition {
  title: string
  endpoint: string
  /** The parameter that names the request. */
  param: string
  done: string
  /** Ids of the windows that show the request; the opener when left out. */
  shownBy?: string[]
  withTitle?: boolean
  opinionFirst?: boolean
  /** Shows what has been decided in place of the form. */
  keepsDecision?: boolean
}

/**
 * The keys are the path prefixes that start the requests, and the `Record` type makes a new member
 * of `MeetingApi` fail type checking until it has an edition.
 */
const editions: Record<MeetingApi, Edition> = {
  'app/newconference/': {
    title: '请假审批',
    endpoint: 'detail/findById2',
    param: 'mymeetid',
    done: '提交成功',
    keepsDecision: true,
  },
  'app/conference/': {
    title: '请假审核',
    endpoint: 'detail/findById',
    param: 'detailId',
    done: '审核已完成',
    shownBy: ['manageleave.html', 'myagenda.html'],
    withTitle: true,
    opinionFirst: true,
  },
}

/**
 * These keys are what `send` posts as `state`, a different code from the state a record carries:
 * choice '1' belongs to state 4, choice '0' to state 7.
 */
const choices: Record<string, string> = { 1: '批准请假', 0: '驳回请假' }
/** The choice that led to a state. */
const decided: Record<string, string> = { 4: '1', 7: '0' }

/** The organiser grants or refuses a member's leave. */
export default defineComponent({
  props: { meetings: { type: String as () => MeetingApi, required: true } },
  // Destructuring reads `meetings` once, so edition, id and endpoints stay as they were at setup
  // even if the prop changes later.
  setup({ meetings }) {
    const vek = useVek()
    const edition = editions[meetings]
    const detailId = vek.param(edition.param)
    const form = shallowReactive({ choice: '', opinion: '', closed: false })
    const { ConfirmPopup, initPoper, leave } = useConfirmPopup()

    const record = useRecord<AttendanceRecord>(vek, meetings + edition.endpoint, { detailId }, found => {
      // A request in state 6 still waits, so its form stays blank and open. With `keepsDecision`,
      // state 4 selects '1' and state 7 selects '0'; another state closes the form with neither
      // radio selected.
      if (!edition.keepsDecision || same(found.state, 6)) return
      Object.assign(form, {
        choice: decided[found.state] ?? '',
        opinion: found.leave?.[1]?.content || '无',
        closed: true,
      })
    })

    function ask(): void {
      // A filled field contributes false, which `filter` drops, so two blank fields give one toast
      // of two lines. An opinion of spaces counts as blank, though `send` posts the text
      // untrimmed.
      const missing = [!form.opinion.trim() && '请填写审核意见', !form.choice && '请选择审核结果'].filter(Boolean)
      if (missing.length) return vek.toast(missing.join('\n'))
      const result = `${record.value?.userName}的请假申请结果为\n【${choices[form.choice]}】`
      initPoper('提示', `${result}\n是否确认提交审核结果？`, send)
    }
    function send(): void {
      const decision = { detailId, state: form.choice, content: form.opinion }
      submit(vek, `${meetings}detail/audLeave`, decision, () => finish(vek, edition.done, edition.shownBy))
    }

    // The selected radio stays enabled on a closed form, so this guard also has to keep the choice
    // fixed.
    const choose = (choice: string) => {
      if (!form.closed) form.choice = choice
    }
    const conclusion = () => (
      <Field key="conclusion" label="审核结论" labelAlign="top">
        {{
          input: () => (
            <RadioGroup class="gap-x-8" direction="horizontal" modelValue={form.choice} onUpdate:modelValue={choose}>
              {['1', '0'].map(choice => (
                <Radio
                  key={choice}
                  name={choice}
                  class="min-h-11 mr-0!"
                  disabled={form.closed && choice !== form.choice}
                >
                  {choices[choice]}
                </Radio>
              ))}
            </RadioGroup>
          ),
        }}
      </Field>
    )
    const opinion = () => (
      <Field
        key="opinion"
        v-model={form.opinion}
        type="textarea"
        label="审核意见"
        labelAlign="top"
        placeholder="请输入"
        rows={4}
        autosize
        readonly={form.closed}
      />
    )
    // Functions are kept here, not elements: calling them during each render lets them read the
    // current `form`.
    const parts = edition.opinionFirst ? [opinion, conclusion] : [conclusion, opinion]
    const foot = () => (
      <Button type="primary" block onClick={ask}>
        提交
      </Button>
    )

    return () => {
      // Until the record arrives both defaults apply and `request` is undefined, so neither the
      // sections nor the submit button are drawn.
      const { leave: [request] = [] } = record.value ?? {}
      return (
        <Page title={edition.title} ground missing={!record.value} v-slots={request && !form.closed ? { foot } : {}}>
          {request && (
            <>
              <LeaveFacts
                heading="提交请假信息:"
                entry={request}
                rows={[
                  ...(edition.withTitle ? [['标题:', request.title] as const] : []),
                  ['申请人:', request.userName],
                  ['所属支部：', request.bumenName],
                  ['请假事由：', request.content],
                ]}
              />
              <section class="bg-white">
                <h2 class="px-4 pt-4 font-medium">审核请假信息</h2>
                {parts.map(part => part())}
              </section>
            </>
          )}
          <ConfirmPopup onClick={leave} />
        </Page>
      )
    }
  },
})
