/*
 * Shows what a member reads before a paper and starts the attempt from there. The `exam` prop
 * picks a function from `screens`, which binds the endpoint and the begin action to the current
 * `vek`. The loaded record is turned into a notice by `readNotice`, and that notice feeds both the
 * text and the buttons. An assigned paper makes a request on beginning, whereas the daily one goes
 * straight to its answering page.
 */
import { defineComponent } from 'vue'
import type { DataResult } from '../../core/client/records'
import { useVek, type Vek } from '../../core/client/vek'
import { useConfirmPopup } from '../../core/kit/page/confirm_popup'
import { relayBack } from '../../core/kit/page/leave_to_opener'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import type { AssignedParams } from './assigned_record'
import { type AttemptRecord, paperState } from './exam_record'
import { useExam } from './exams'
import { type NoticeAnswer, readNotice } from './notice_record'
import { NoticeButtons, NoticeView } from './notice_view'

interface NoticeScreen {
  title?: string
  endpoint: string
  fields?: { paperId?: string }
  begin: (id?: string) => void
  /**
   * Left out for an assigned paper, and `NoticeButtons` then shows no button for earlier attempts.
   */
  attempts?: () => void
}

/** A paper that was put to the member; whether it is open turns out when it is begun. */
function assigned(vek: Vek, sayShut: () => void): NoticeScreen {
  // The paper's id arrives in the parameter `userId` and its title in `userName`, so both are
  // renamed or passed on here.
  const { userId: paperId, userName } = vek.params<AssignedParams>()
  relayBack(vek)
  return {
    title: userName,
    endpoint: 'app/appExam/readingBeforeExamination',
    fields: { paperId },
    // Takes no id from the notice: the request needs only the paper's id, and the attempt comes
    // back in the answer.
    begin: () =>
      vek.ajax<DataResult<AttemptRecord>>('app/appExam/startAnswer', { paperId }, answer => {
        const data = answer?.data
        // A `null` answer ends here silently. Any other answer without a paper, `undefined`
        // included, raises the alert.
        if (!data?.examPaper) answer === null || vek.alert('暂时不能开始答题，请稍后重试')
        else if (paperState(data.examPaper.state)?.shut) sayShut()
        else vek.open('ksdt.html', { data, userName })
      }),
  }
}

/** The paper of today. */
function daily(vek: Vek): NoticeScreen {
  return {
    title: vek.getParam('pagename') || '每日考试',
    endpoint: 'wx/diurExReGeneral/findNowEx',
    // The id is the one of the member's standing, not of the paper, because `readNotice` spreads
    // the answer over the paper and its `_id` wins.
    begin: id => vek.open(`inTheAnswer.html?id=${id}`),
    attempts: () => vek.open('answerRecord.html'),
  }
}

const screens = { assigned, daily }

/** A sheet with ticked answers and a pencil, on the colour of the window. */
const Banner = () => (
  <svg class="block w-full bg-theme" viewBox="0 0 375 120" aria-hidden="true">
    <g fill="#fff">
      <circle cx="330" cy="20" r="70" opacity=".08" />
      <circle cx="40" cy="120" r="60" opacity=".08" />
      <rect x="140" y="18" width="84" height="112" rx="8" transform="rotate(-6 182 70)" opacity=".35" />
      <rect x="146" y="16" width="84" height="112" rx="8" />
    </g>
    <g fill="none" stroke="var(--theme)" stroke-width="4" stroke-linecap="round" stroke-linejoin="round">
      <path d="m158 38 5 5 9-10M158 64l5 5 9-10M158 90l5 5 9-10" />
      <path d="M182 40h34M182 66h34M182 92h22" opacity=".35" />
    </g>
    <g transform="rotate(38 250 70)">
      <path d="M243 22h14v70l-7 14-7-14z" fill="#f7c948" />
      <path d="M243 22h14v12h-14z" fill="#fff" />
      <path d="m247 100 3 6 3-6z" fill="#4a3512" />
    </g>
  </svg>
)

/** What a member reads before a paper. */
export default defineComponent((props: { exam: keyof typeof screens }) => {
  const vek = useVek()
  const { exam } = props
  useExam(vek, exam)
  const { ConfirmPopup, initPoper } = useConfirmPopup({ yes: '确认', no: '返回' })
  const sayShut = () => initPoper('提示', '目前尚未开始，清于开始后进行作答。', () => {})
  // Runs once in setup, so the screen is fixed for the life of the component. `sayShut` has to
  // exist by now, as `assigned` keeps it for its later answer.
  const { title, endpoint, fields, begin, attempts } = screens[exam](vek, sayShut)
  const loaded = useRecord<NoticeAnswer>(vek, endpoint, fields)

  return () => {
    const notice = loaded.value && readNotice(loaded.value)
    // Without a loaded record this stays `undefined`, so neither slot is built from a notice that
    // is not there, and the page is told that its content is missing.
    const slots = notice && {
      default: () => (
        <>
          <Banner />
          <NoticeView exam={exam} notice={notice} />
          <ConfirmPopup />
        </>
      ),
      foot: () => <NoticeButtons exam={exam} notice={notice} onBegin={() => begin(notice._id)} onAttempts={attempts} />,
    }
    return <Page title={title} missing={!notice} v-slots={slots} />
  }
})
