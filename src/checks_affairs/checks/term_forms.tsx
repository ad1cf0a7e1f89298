/*
 * Defines the two forms for one term of a check: filling enters its content and scoring gives it a
 * mark. Both build on ofTerm, which loads the whole record, picks the term by its rule id and lets
 * each form turn it into starting values. Fields that begin with $ serve the title and the drawing
 * of rows here. After a successful save both run termDone, which the list of terms offers and uses
 * to close itself.
 */
import { filled } from '../../core/client/form_check'
import { textOf } from '../../core/client/texts'
import type { Vek } from '../../core/client/vek'
import { formScreen } from '../../core/kit/forms/form_screen'
import { storedPictures } from '../../core/kit/forms/picture_field'
import { form, type RecordForm } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { type CheckRecord, type CheckTerm, rowsIf, scoresSelf, type TermParams } from './check_record'
import { FileList, TermContent } from './term_content'

/**
 * filled has to be asked as well, because Number('') is 0 and blank text would pass as a number.
 * '8.5' passes; 'abc' becomes NaN and fails.
 */
const isNumber = (text: unknown) => filled(text) && !Number.isNaN(Number(text))

/** What both forms have in common: the term that they are about, out of its record. */
function ofTerm(vek: Vek, take: (term: CheckTerm, record: CheckRecord) => object) {
  // Without a rule id the lookup in the record finds no term, and the form starts from an empty
  // one.
  const { recordId, ruleId = '' } = vek.params<TermParams>()
  return {
    title: '',
    titled: ({ $title }) => textOf($title),
    voice: 'alert',
    start: { $title: '', checkRecordId: recordId, checkRuleId: ruleId },
    loads: [
      {
        endpoint: 'checkRecord/findRecordId',
        fields: { recordId },
        // A record without its check yields nothing to take over. A term not yet filled in has no
        // entry in the map, so take receives an empty object and must cope with every field
        // missing.
        take: (record: CheckRecord) =>
          record.partyCheck && {
            $title: record.partyCheck.title,
            ...take(record.checkTermMap?.[ruleId] ?? {}, record),
          },
      },
    ],
  } satisfies Partial<RecordForm>
}

function filling(vek: Vek): RecordForm {
  // File ids are joined by commas, so files a and b give 'a,b', and go back with the save
  // unchanged. Where the check has no self-scoring, any stored self score is left out and the
  // field starts blank.
  const shared = ofTerm(vek, ({ cont, selfScore, images, files }, { partyCheck }) => {
    return {
      $files: files ?? [],
      // They came from elsewhere, and stay with the term.
      filas: (files ?? []).map(({ fileId }) => fileId).join(),
      $scoresSelf: scoresSelf(partyCheck),
      cont: textOf(cont),
      selfScore: scoresSelf(partyCheck) ? textOf(selfScore) : '',
      imgs: storedPictures(images?.map(({ fileId }) => fileId)),
    }
  })
  // start is merged by hand: a second start key replaces the shared one whole, and without the
  // inner spread the record and rule ids would be lost.
  return form({
    ...shared,
    start: {
      ...shared.start,
      fillSubm: 1,
      filas: '',
      $files: [] as NonNullable<CheckTerm['files']>,
      $scoresSelf: false,
    },
    rows: [
      [
        { kind: 'area', field: 'cont', label: '填报内容', hint: '请输入填报内容', lines: 5, required: true },
        {
          kind: 'text',
          field: 'selfScore',
          label: '自查分',
          hint: '请输入分数',
          required: true,
          // Follows the loaded check; until the record arrives the value is false and the row
          // stays hidden.
          shown: ({ $scoresSelf }) => $scoresSelf,
        },
      ],
      [
        {
          kind: 'pictures',
          field: 'imgs',
          label: '图片',
          hint: '（最多上传9张图片）',
          atOnce: 'public',
          limit: 9,
          firm: true,
        },
      ],
      [
        {
          kind: 'own',
          label: '附件',
          // Attachments can only be read here, so the row appears only if the term already has
          // some.
          shown: ({ $files }) => $files.length > 0,
          draw: ({ $files }) => <FileList files={$files} />,
        },
      ],
    ],
    actions: [
      {
        text: '提交',
        checks: [
          ['cont', '请填写填报内容！'],
          ['selfScore', '评分请填写数字', isNumber],
        ],
        save: 'checkRecord/fillForm',
        failed: '发布失败',
        done: finish('提交成功', { runs: 'termDone' }),
      },
    ],
  })
}

/**
 * Keeps the whole term in $term so that the entered content can be shown above the one field to
 * fill in, the mark.
 */
function scoring(vek: Vek): RecordForm {
  const shared = ofTerm(vek, (term, { partyCheck }) => ({
    $term: term,
    $scoresSelf: scoresSelf(partyCheck),
    evalScore: textOf(term.evalScore),
  }))
  return form({
    ...shared,
    start: { ...shared.start, evaluation: 1, $term: {} as CheckTerm, $scoresSelf: false },
    rows: [
      [
        {
          kind: 'own',
          // Before the load $term is an empty object, which TermContent accepts as a term without
          // content.
          draw: ({ $term, $scoresSelf }) => (
            <TermContent term={$term} scores={rowsIf($scoresSelf, ['自查分', $term.selfScore])} />
          ),
        },
      ],
      [{ kind: 'text', field: 'evalScore', label: '考评分', hint: '请输入分数', required: true }],
    ],
    actions: [
      {
        text: '提交',
        checks: [['evalScore', '评分请填写数字', isNumber]],
        save: 'checkRecord/evaluate',
        failed: '发布失败',
        done: finish('提交成功', { runs: 'termDone' }),
      },
    ],
  })
}

/**
 * The two keys are the names by which a screen chooses its form.
 */
export default formScreen({ filling, scoring })
