/*
 * Lists a member's papers in two tabs, each fed by its own paged request. An open paper leads to
 * its notice, whereas an answered one first fetches its result and opens the score page with it.
 * Both kinds of row are built by `card` and differ in the lines below the title. Beside the lists,
 * the page sets the font size of its window, once loaded and again after the screen changes its
 * size.
 */
import dayjs from 'dayjs'
import { defineComponent } from 'vue'
import { chosenFontSize } from '../../core/client/page_setup'
import type { DataResult } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Badge } from '../../core/kit/display/state_badge'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { TabPages } from '../../core/kit/page/tab_pages'
import { display } from '../../platform/display'
import type { AnsweredPaper, AssignedParams, OpenPaper } from './assigned_record'
import { type ExamResult, paperState } from './exam_record'
import { useExam } from './exams'
import { PassedMark } from './passed_mark'

/** Grows with the width of the screen alone, unless a font size was chosen. */
const ownFontSize = () => chosenFontSize() ?? (17 * display.width) / 375

/**
 * Without an end time there is no text to format, and the value is handed back as it came.
 */
const closing = (endtime?: number) => endtime && `${dayjs(Number(endtime)).format('YYYY-MM-DD HH:mm:ss')}截止`

/** The papers that were put to the member: those to answer, and those answered. */
export default defineComponent(() => {
  const vek = useVek()
  const { window } = vek
  useExam(vek, 'assigned')

  let timer: ReturnType<typeof setTimeout> | undefined
  const resize = () => {
    // With no chosen size, a screen 375 wide gives 17, and one 750 wide gives 34.
    window.state.fontSize = ownFontSize()
  }
  // Each resize event restarts the wait, so a burst of them sets the font size once, 200 ms after
  // the last.
  const resizeSoon = () => {
    clearTimeout(timer)
    timer = setTimeout(resize, 200)
  }
  window.on('loaded', resize)
  addEventListener('resize', resizeSoon)
  // The listener sits on the global object and would outlive the page; a waiting timer would still
  // set the font size of a closed window.
  window.on('unload', () => {
    clearTimeout(timer)
    removeEventListener('resize', resizeSoon)
  })

  const answered = usePages<AnsweredPaper>(vek, 'app/appExam/finishEvaluation', undefined, {
    once: true,
    nowait: false,
  })
  const open = usePages<OpenPaper>(vek, 'app/appExam/testEvaluation', undefined, { once: true, nowait: false })

  // The score page is opened only with a result in hand. An answer without `success` brings the
  // alert, while null ends the tap without a message.
  function showResult({ recordId, title: userName, isPassThrough }: AnsweredPaper): void {
    vek.ajax<DataResult<ExamResult>>('app/appExam/findAnswerRecord', { recordId }, answer => {
      if (answer?.success) vek.open('achievement.html', { userName, data: answer.data, isPassThrough })
      else if (answer !== null) vek.alert('暂时不能查看成绩')
    })
  }

  // The key is the paper's id for open papers and the attempt's id for answered ones.
  const card = (key: string, onTap: () => void, title: string, lines: unknown) => (
    <button
      key={key}
      type="button"
      class="mx-3 mt-3 block w-[calc(100%-24px)] rounded-xl bg-white px-4 py-3 text-left"
      onClick={onTap}
    >
      <span class="block text-base font-medium wrap-anywhere">{title}</span>
      {lines}
    </button>
  )
  const takenPart = (people: number) => <span>已参与{people}人</span>

  const openRow = ({ paperId, title, endtime, state, peopleNum }: OpenPaper) => {
    // A state that `paperState` doesn't know gives no text. An empty span then takes the badge's
    // place, so that the number of people stays at the right edge.
    const { text, warns } = paperState(state) ?? {}
    // The notice page reads the paper's id and title under these two names, which have nothing to
    // do with a user.
    const params = { userId: paperId, userName: title } satisfies AssignedParams
    return card(
      paperId,
      () => vek.open('yd.html', params),
      title,
      <>
        <span class="mt-1 block text-sm text-muted">{closing(endtime)}</span>
        <span class="mt-2 flex items-center justify-between text-sm">
          {text ? <Badge look={{ text, color: `var(${warns ? '--color-warn' : '--theme'})` }} /> : <span />}
          {takenPart(peopleNum)}
        </span>
      </>,
    )
  }
  const answeredRow = (paper: AnsweredPaper) => {
    const { recordId, title, endtime, score, isPassThrough, peopleNum } = paper
    // Only this exact text counts as passed; any other is shown as it came, in the colour for
    // failure.
    const passed = isPassThrough === '通过'
    return card(
      recordId,
      () => showResult(paper),
      title,
      <>
        <span class="mt-1 block text-sm text-muted">{closing(endtime)}</span>
        <span class="mt-2 flex items-center gap-2 *:first:size-8">
          <PassedMark passed={passed} />
          <span class={['flex-1', passed ? 'text-good' : 'text-bad']}>
            {score}分 {isPassThrough}
          </span>
          <span class="text-sm">{takenPart(peopleNum)}</span>
        </span>
      </>,
    )
  }
  const pages = [
    { title: '未答题', content: () => <PagedList pages={open} row={openRow} empty="暂无数据" /> },
    { title: '已答题', content: () => <PagedList pages={answered} row={answeredRow} empty="暂无数据" /> },
  ]
  return () => (
    <Page title="考试答题" fixed ground>
      <TabPages pages={pages} />
    </Page>
  )
})
