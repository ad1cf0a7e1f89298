/*
 * Serves the page on which daily papers are composed: it lists classifications, banks and
 * questions, gives branches and people as one flat list linked by `pId`, and takes the finished
 * paper. Reading goes through `questionBanks` and the tenant. The one write appends to
 * `dailyPapers`, from whose end exam_store takes the paper of today.
 */
import { kinds } from '../../src/courses/composer/paper_draft'
import type { RecipientNode } from '../../src/courses/composer/recipient_tree'
import { anyone, done, type Endpoints, page, posted, result } from '../answers'
import type { Tenant } from '../tenant/tenant'
import { dailyPapers } from './exam_papers'
import { paperFrom } from './papers'
import { questionBanks } from './question_banks'

/** The banks of a classification, or all of them, with how many questions of each kind they hold. */
function bankRecords(tenant: Tenant, classification?: string) {
  const { banks, questions } = questionBanks(tenant)
  return banks
    .filter(({ classificationId }) => !classification || classificationId === classification)
    .map(({ _id, name }) => {
      const held = questions.filter(({ bankId }) => bankId === _id)
      // Each count goes under the field name its kind has in `kinds`, the same names `paperFrom`
      // reads. A kind that the bank lacks gets 0.
      const counts = kinds.map(({ type, count }) => [count, held.filter(question => question.type === type).length])
      return { _id, name, ...Object.fromEntries(counts) }
    })
}

/** What the page for daily papers asks, which knows no session. */
export const paperComposer: Endpoints = {
  'web/examClassification/queryClassification.do': anyone(({ tenant }) =>
    result(questionBanks(tenant).classifications),
  ),
  'web/managementQuestionBank/findBankByDiffCondition.do': anyone(({ tenant }) => result(bankRecords(tenant))),
  'web/managementQuestionBank/findAllBankByClassifId.do': anyone(({ tenant, fields }) =>
    result(bankRecords(tenant, fields.examLabelId)),
  ),
  'web/examQuestions/findAllExamQuestions.do': anyone(({ tenant, fields }) => {
    const found = questionBanks(tenant).questions.filter(({ bankId }) => bankId === fields.bankId)
    // Only these three fields go out, so the right answers in `keys` stay behind.
    return page(found, fields, ({ _id, title, type }) => ({ _id, title, type }))
  }),
  'web/examPaper/bumenAndUserTreeByCode.do': anyone(({ tenant }): RecipientNode[] => [
    ...tenant.branches.map(({ _id, parentId, name }) => ({ id: _id, pId: parentId, name, isParent: true })),
    ...tenant.people.filter(({ pub }) => !pub).map(({ _id, bumenId, name }) => ({ id: _id, pId: bumenId, name })),
  ]),
  /** The newest paper is that of today. */
  'diurExamPaper/upsert.do': posted(({ tenant, fields }) => {
    // It has to go to the end to become today's paper. Members with an attempt today keep the
    // paper they had, while a sitting without attempts switches to this one when next asked for.
    dailyPapers(tenant).push(paperFrom(tenant, '每日考试', fields))
    return done
  }),
}
