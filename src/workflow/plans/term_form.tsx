/*
 * Lets one person report what was done for a term, with a text that is required and pictures. The
 * term is loaded by its id for the heading, and a term already filled in is shown for reading in
 * place of the form.
 */
import { Blocks } from '../../core/kit/details/blocks'
import { formScreen } from '../../core/kit/forms/form_screen'
import { form } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { isFilled, type PlanParams, type PlanTerm } from './plan_record'
import { filledTerm, termHead } from './term_views'

export default formScreen({
  term(vek) {
    const { perId } = vek.params<PlanParams>()
    // The empty $term has no state, since Number(undefined) is NaN, so isFilled is false until the
    // load has brought the term.
    return form({
      title: '工作填报',
      start: { $term: {} as PlanTerm },
      loads: [{ endpoint: 'planTerm/findRuleById', fields: { planTermId: perId }, take: $term => ({ $term }) }],
      // On another phone, or when no answer came.
      instead: ({ $term }) => isFilled($term) && <Blocks blocks={filledTerm($term)} onAct={act => act(vek)} />,
      rows: [
        [{ kind: 'own', draw: ({ $term }) => <Blocks blocks={termHead($term)} onAct={act => act(vek)} /> }],
        [{ kind: 'area', field: 'content', label: '完成内容', required: true, lines: 5, hint: '请填写完成情况' }],
        [{ kind: 'pictures', field: 'imgs', label: '图片', hint: '图片不超过9张', gallery: true, isPublic: true }],
      ],
      actions: [
        {
          text: '提交',
          checks: [['content', '请填写完成内容']],
          save: 'planTerm/upsert',
          // The id comes from the window's parameters and not from the loaded term.
          fields: ({ content, imgs }) => ({ _id: perId, content, imgs }),
          failed: '发布失败',
          voice: 'alert',
          done: finish('提交成功'),
        },
      ],
    })
  },
})
