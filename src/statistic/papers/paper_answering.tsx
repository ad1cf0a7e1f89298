import { Button, Empty } from 'vant'
import { defineComponent, reactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { submit } from '../../core/kit/forms/submission'
import { useConfirmPopup } from '../../core/kit/page/confirm_popup'
import { leaveToOpener } from '../../core/kit/page/leave_to_opener'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import { isSingle, type PaperAnswer, type PaperOption, type PaperParams, type PaperQuestion } from './paper_record'
import { letterOf, QuestionBlock } from './question_block'

/** What is chosen once an option has been tapped, in the order of the options. */
function choose(question: PaperQuestion, options: PaperOption[], before: string[], tapped: string): string[] {
  if (isSingle(question)) return [tapped]
  const chosen = (id: string) => before.includes(id) !== (id === tapped)
  return options.map(({ _id }) => _id).filter(chosen)
}

/** Answers a paper; once its questions are there, it is left by sending the answers. */
export default defineComponent(() => {
  const vek = useVek()
  const { thisIds: pId = '', names } = vek.params<PaperParams>()
  const chosen: Record<string, string[]> = reactive({})
  const { ConfirmPopup, initPoper } = useConfirmPopup()
  let sending = false
  let taken = false

  const questions = useList<PaperQuestion>(vek, 'app/paper/queryQuestionBypaperId', { paperId: pId }, found => {
    if (found.length)
      vek.window.backKey = () => initPoper('提示', '返回将自动提交，请问是否确认提交？', () => send({ leaving: true }))
  })

  /** Whoever sends to get away is let go when the server takes nothing. */
  function send({ leaving = false } = {}): void {
    if (sending || taken) return
    sending = true
    const records = questions.value!.flatMap(({ _id: qsId }) =>
      (chosen[qsId] ?? []).map((opId): PaperAnswer => ({ pId, qsId, opId })),
    )
    const leave = () => leaveToOpener(vek)()
    const done = () => {
      taken = true
      leave()
    }
    submit(vek, 'app/questionRecord/insertRecord', { records: JSON.stringify(records) }, done, {
      bare: true,
      ended() {
        sending = false
        // Only the answer may have been lost, so the list looks again.
        if (leaving && !taken) vek.confirm('没有提交成功，仍要离开吗？离开后选择不会保留。', leave)
      },
    })
  }

  const optionOf = (question: PaperQuestion) => (option: PaperOption, at: number, all: PaperOption[]) => {
    const { _id } = question
    const on = !!chosen[_id]?.includes(option._id)
    const single = isSingle(question)
    return (
      <button
        key={option._id}
        type="button"
        aria-pressed={on}
        class={[
          'mb-2 flex min-h-11 w-full items-center gap-3 rounded-lg border px-3 py-2 text-left',
          on ? 'border-theme bg-theme-soft' : 'border-line',
        ]}
        onClick={() => {
          chosen[_id] = choose(question, all, chosen[_id] ?? [], option._id)
        }}
      >
        <span class={['flex-none font-medium', on ? 'text-theme' : 'text-muted']}>{letterOf(at)}</span>
        <span class="min-w-0 flex-1 wrap-anywhere">{option.content}</span>
        <span
          class={[
            'grid size-5 flex-none place-items-center border text-white *:size-4',
            single ? 'rounded-full' : 'rounded',
            on ? 'border-theme bg-theme' : 'border-faint',
          ]}
        >
          {on && <Icon name="done" />}
        </span>
      </button>
    )
  }
  const content = (all: PaperQuestion[]) => [
    all.map((question, at) => <QuestionBlock key={question._id} {...{ question, at }} option={optionOf(question)} />),
    <ConfirmPopup />,
  ]
  const foot = () => (
    <Button block type="primary" onClick={() => send()}>
      提交
    </Button>
  )
  return () => {
    const all = questions.value
    const slots = all?.length
      ? { default: () => content(all), foot }
      : { default: () => <Empty description="暂无内容" /> }
    return <Page title={names} missing={!all} v-slots={slots} />
  }
})
