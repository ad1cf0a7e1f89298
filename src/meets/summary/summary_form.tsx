/*
 * Defines the form that writes a summary: it loads the stored one, lets the user edit text and
 * pictures, and saves it as a draft or as submitted. Ready-made entries come from the template
 * screen through `templateFun` and are appended to the text. Files are only shown, and their
 * stored strings are carried along in the form's values.
 */
import { textOf } from '../../core/client/texts'
import type { Vek } from '../../core/client/vek'
import { LabelRows } from '../../core/kit/display/label_rows'
import { markupOf } from '../../core/kit/display/plain_text'
import { formScreen } from '../../core/kit/forms/form_screen'
import { storedPictures } from '../../core/kit/forms/picture_field'
import { type Action, form } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { factsOf, SummaryFiles, summarySource } from './summary'
import {
  type SummaryAnswer,
  type SummaryParams,
  submitted,
  type TemplateEntry,
  type TemplateParams,
} from './summary_record'

/**
 * Setting `textContent` escapes the text, so an entry such as a<b becomes <p>a&lt;b</p> and cannot
 * add markup of its own.
 */
const paragraph = (text: string) => Object.assign(document.createElement('p'), { textContent: text }).outerHTML

/** Writes minutes, or a material of a meeting. */
function summary(vek: Vek) {
  const { pageTitle: title = '' } = vek.params<SummaryParams>()
  const save = (text: string, state: number): Action => ({
    text,
    save: 'summary/addSummaryFile',
    // `state` comes last and so wins over any sent value: 1 for 保存, 2 for 上传.
    fields: sent => ({ ...sent, state }),
    bare: true,
    done: finish('上传成功'),
  })
  return form({
    title: '上传',
    busy: '请稍等正在提交数据中！',
    loads: [
      {
        ...summarySource(vek),
        // The whole answer is kept as `$answer` because the rows below draw files and facts from
        // it. Without a summary nothing is returned, as there would be no fields to take.
        take($answer: SummaryAnswer) {
          if (!$answer.summary) return
          const { _id, filePathArrStr, fileNameArrStr, content, picturePathList } = $answer.summary
          return {
            $answer,
            _id,
            filePathArrStr: filePathArrStr ?? '',
            fileNameArrStr: fileNameArrStr ?? '',
            content: content ?? '',
            picturePathArrStr: storedPictures(picturePathList),
          }
        },
      },
    ],
    rows: [
      [
        {
          kind: 'choice',
          field: '$entries',
          label: '选取模板词条',
          hint: ' ',
          // Templates are sorted by kind of meeting; a summary without a meeting falls back on its
          // activity's category.
          open(vek, { $answer: { conference, activity } }) {
            vek.open('first.html', {
              categoryId: conference?.meetType ?? activity?.categoryId,
              pagetitle: title,
            } satisfies TemplateParams)
          },
          hears: {
            // Numbers start at 1 for each batch, whatever the text already holds: entries 甲 and 乙
            // add the paragraphs 1甲 and 2乙 after the existing content.
            templateFun: ({ templateArr }: { templateArr: TemplateEntry[] }, { content }) => ({
              content:
                markupOf(content) + templateArr.map(({ name }, at) => paragraph(`${at + 1}${textOf(name)}`)).join(''),
            }),
          },
        },
        { kind: 'editor', field: 'content', label: title },
      ],
      [
        {
          kind: 'own',
          label: '材料',
          hint: '请到pc端上传',
          draw: ({ $answer }) => <SummaryFiles of={$answer.summary} />,
        },
      ],
      [{ kind: 'pictures', field: 'picturePathArrStr', label: '图片', hint: '图片最多支持9张', newFirst: true }],
      [{ kind: 'tick', field: 'sendInform', label: '提醒未参会人员' }],
      [
        {
          kind: 'own',
          draw: ({ $answer }) => <LabelRows rows={factsOf($answer)} />,
          // Hidden for an activity, where `factsOf` would return no rows.
          shown: ({ $answer }) => $answer.conference,
        },
      ],
    ],
    actions: [save('保存', 1), save('上传', submitted)],
  })
}

/**
 * The property name is what the route passes as `form`.
 */
export default formScreen({ summary })
