import { Button, Checkbox } from 'vant'
import { defineComponent, reactive } from 'vue'
import { recordOf, same } from '../../core/client/records'
import { storedAddress } from '../../core/client/stored_files'
import { timeRange } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Attachments, storedAttachments } from '../../core/kit/display/attachments'
import { Gallery } from '../../core/kit/display/gallery'
import { Icon } from '../../core/kit/display/icon'
import { type LabelRow, LabelRows } from '../../core/kit/display/label_rows'
import { markupOf } from '../../core/kit/display/plain_text'
import { RichText } from '../../core/kit/display/rich_text'
import { PictureField, usePictures } from '../../core/kit/forms/picture_field'
import { RichEditor } from '../../core/kit/forms/rich_editor'
import { useSubmission } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { Nothing, Section } from '../../core/kit/page/section'
import { type SummaryAnswer, submitted, type TemplateEntry } from './summary_record'

const ofActivity = 3

/** When and where the meeting was, and who was missing. */
function facts({ conference, leaveUserName, noLeaveUserName }: SummaryAnswer): LabelRow[] {
  if (!conference) return []
  const { address, hostName, summaryName, theme } = conference
  return [
    ['时间：', timeRange(conference.formatAttendtime, conference.formatEndTime)],
    ['地点：', address || '无'],
    ['主持人：', hostName || '无'],
    ['纪要人：', summaryName || '无'],
    ['主题：', theme || '无'],
    ['缺席人员及原因：', `请假有：（${leaveUserName || 0}）\n未请假有：（${noLeaveUserName || 0}）`],
  ]
}

const paragraph = (text: string) => Object.assign(document.createElement('p'), { textContent: text }).outerHTML

/** Minutes or a material of a meeting, to be read or to be written. */
export default defineComponent({
  props: { writes: Boolean },
  setup({ writes }) {
    const vek = useVek()
    const title = vek.param('pageTitle')
    const state = reactive({ answer: null as SummaryAnswer | null, content: '', reminds: false })
    const pictures = usePictures(vek)
    const submit = useSubmission(vek, '请稍等正在提交数据中！')

    const id = vek.param('detailId')
    const [endpoint, fields] = same(vek.param('type'), ofActivity)
      ? ['summary/getSummaryAndActivityById', { activityId: id }]
      : ['summary/getSummaryAndConferenceById', { summaryId: id }]
    vek.ajax(endpoint, fields, answer => {
      const found = recordOf<SummaryAnswer>(answer)
      if (!found?.summary) return
      const { content, picturePathList } = found.summary
      pictures.show(
        picturePathList,
        picturePathList?.map(picture => storedAddress(picture)),
      )
      Object.assign(state, { answer: found, content: content ?? '' })
    })

    vek.window.on('templateFun', ({ templateArr }: { templateArr: TemplateEntry[] }) => {
      const entries = templateArr.map(({ name }, at) => paragraph(`${at + 1}${name}`))
      state.content = markupOf(state.content) + entries.join('')
    })
    function chooseEntries({ conference, activity }: SummaryAnswer): void {
      const categoryId = conference?.meetType ?? activity?.categoryId
      vek.open('first', 'first.html', { categoryId, pagetitle: title })
    }

    function save(step: number): void {
      const { _id, filePathArrStr, fileNameArrStr } = state.answer!.summary
      submit({
        endpoint: 'summary/addSummaryFile',
        pictures,
        fields: ({ added, kept }) => ({
          ...{ _id, state: step, sendInform: state.reminds ? 1 : 0 },
          ...{ filePathArrStr: filePathArrStr ?? '', fileNameArrStr: fileNameArrStr ?? '' },
          ...{ content: state.content, picturePathArrStr: [...added, ...kept].join() },
        }),
        done() {
          vek.toast('上传成功')
          vek.window.opener?.run('refreshSummary')
          vek.closeMe()
        },
      })
    }

    const editor = (answer: SummaryAnswer) => (
      <section class="px-4 py-4">
        <h2 class="mb-2 text-lg font-medium wrap-anywhere">{title}</h2>
        <button
          type="button"
          class="mb-1 flex h-11 items-center gap-1 text-theme"
          onClick={() => chooseEntries(answer)}
        >
          <Icon name="plus" />
          选取模板词条
        </button>
        <RichEditor
          label={title}
          value={state.content}
          onChange={markup => {
            state.content = markup
          }}
        />
      </section>
    )
    const text = () => (
      <section class="px-4 py-2">
        {state.content ? <RichText markup={state.content} /> : <p class="py-8 text-center text-muted">无</p>}
      </section>
    )

    const content = (answer: SummaryAnswer) => {
      const files = storedAttachments(answer.summary.filePathList, answer.summary.fileNameList)
      const addresses = pictures.list.map(({ address }) => address)
      const rows = facts(answer)
      return (
        <>
          {writes ? editor(answer) : text()}
          <Section title="材料" note={writes ? '请到pc端上传' : undefined}>
            {files.length ? <Attachments files={files} /> : <Nothing />}
          </Section>
          <Section title="图片" note={writes ? '图片最多支持9张' : undefined}>
            {writes && <PictureField pictures={pictures} />}
            {!writes && (addresses.length ? <Gallery pictures={addresses} group /> : <Nothing />)}
          </Section>
          {writes && (
            <Checkbox v-model={state.reminds} shape="square" class="min-h-13 border-t border-line px-4">
              提醒未参会人员
            </Checkbox>
          )}
          {rows.length > 0 && (
            <div class="border-t-8 border-ground">
              <LabelRows rows={rows} />
            </div>
          )}
        </>
      )
    }
    const foot = () => (
      <div class="flex gap-3">
        <Button class="flex-1" onClick={() => save(1)}>
          保存
        </Button>
        <Button class="flex-1" type="primary" onClick={() => save(submitted)}>
          上传
        </Button>
      </div>
    )
    return () => (
      <Page
        title={writes ? '上传' : title}
        missing={!state.answer}
        v-slots={{
          default: () => state.answer && content(state.answer),
          // Without the stored text a save would replace it by nothing.
          ...(writes && state.answer && { foot }),
        }}
      />
    )
  },
})
