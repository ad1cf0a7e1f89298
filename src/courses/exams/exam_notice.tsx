import { defineComponent } from 'vue'
import type { DataResult } from '../../core/client/records'
import { useVek, type Vek } from '../../core/client/vek'
import { useConfirmPopup } from '../../core/kit/page/confirm_popup'
import { relayBack } from '../../core/kit/page/leave_to_opener'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import type { AssignedParams } from './assigned_record'
import { ExamBanner } from './exam_banner'
import { type AttemptRecord, paperState } from './exam_record'
import { useExam } from './exams'
import { type NoticeAnswer, readNotice } from './notice_record'
import { NoticeButtons, NoticeView } from './notice_view'

interface NoticeScreen {
  title?: string
  endpoint: string
  fields?: { paperId?: string }
  begin: (id?: string) => void
  attempts?: () => void
}

/** A paper that was put to the member; whether it is open turns out when it is begun. */
function assigned(vek: Vek, sayShut: () => void): NoticeScreen {
  const { userId: paperId, userName } = vek.params<AssignedParams>()
  relayBack(vek)
  return {
    title: userName,
    endpoint: 'app/appExam/readingBeforeExamination',
    fields: { paperId },
    begin: () =>
      vek.ajax<DataResult<AttemptRecord>>('app/appExam/startAnswer', { paperId }, answer => {
        const data = answer?.data
        if (!data?.examPaper) return
        if (paperState(data.examPaper.state)?.shut) sayShut()
        else vek.open('ksdt.html', { data, userName })
      }),
  }
}

/** The paper of today. */
function daily(vek: Vek): NoticeScreen {
  vek.window.on('backFun', () => vek.window.reload())
  return {
    title: vek.getParam('pagename') || '每日考试',
    endpoint: 'wx/diurExReGeneral/findNowEx',
    begin: id => vek.open(`inTheAnswer.html?id=${id}`),
    attempts: () => vek.open('answerRecord.html'),
  }
}

const screens = { assigned, daily }

/** What a member reads before a paper. */
export default defineComponent((props: { exam: keyof typeof screens }) => {
  const vek = useVek()
  const { exam } = props
  useExam(vek, exam)
  const { ConfirmPopup, initPoper } = useConfirmPopup({ yes: '确认', no: '返回' })
  const sayShut = () => initPoper('提示', '目前尚未开始，清于开始后进行作答。', () => {})
  const { title, endpoint, fields, begin, attempts } = screens[exam](vek, sayShut)
  const loaded = useRecord<NoticeAnswer>(vek, endpoint, fields)

  return () => {
    const notice = loaded.value && readNotice(loaded.value)
    const slots = notice && {
      default: () => (
        <>
          <ExamBanner />
          <NoticeView exam={exam} notice={notice} />
          <ConfirmPopup />
        </>
      ),
      foot: () => <NoticeButtons exam={exam} notice={notice} onBegin={() => begin(notice._id)} onAttempts={attempts} />,
    }
    return <Page title={title} missing={!notice} v-slots={slots} />
  }
})
