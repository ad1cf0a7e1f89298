/*
 * Builds the form that names a first and, if wanted, a second person for one procedure. An earlier
 * record of that procedure is loaded to fill the fields, and saving sends ids and names as
 * comma-joined strings, together with the earlier record's id when there was one. The caller's
 * leave callback serves both cancelling and a finished save.
 */
import { form, type RecordForm, rowsOf } from '../core/kit/forms/record_form'
import { memberOf } from '../development/case_file/step_dialog'
import { processEndpoint } from '../development/materials/material_store'
import type { Procedure, ProcessRecord } from './process_record'

/** One or two members of the person's branch, chosen for what the procedure is called. */
export function designationForm(
  { userId, user }: ProcessRecord,
  { _id: procedureId, name }: Procedure,
  leave: () => void,
): RecordForm {
  const person = <F extends string>(field: F, required = false) =>
    rowsOf({ kind: 'option', field, text: `${field}Name`, label: name, required, options: memberOf(user.partyBumenId) })
  return form({
    title: name,
    cancel: leave,
    rows: [[...person('first', true), ...person('second')]],
    start: { firstName: '', secondName: '' },
    loads: [
      {
        endpoint: `${processEndpoint}getPMPDeveRecordByProcedure`,
        fields: { procedureId, userId },
        mayLack: true,
        // Missing lists or entries become empty strings, so a list holding only one id fills first
        // and leaves second blank.
        take: ({ _id, designatedIdList, designatedNameList }) => {
          const [first = '', second = ''] = designatedIdList ?? []
          const [firstName = '', secondName = ''] = designatedNameList ?? []
          return { _id, first, second, firstName, secondName }
        },
      },
    ],
    actions: [
      {
        text: '确定',
        save: `${processEndpoint}addOrUpdateDeveRecord`,
        bare: true,
        done: leave,
        checks: [['firstName', `请选择${name}`]],
        // Blanks are dropped before joining, so 'a' and '' give 'a' and not 'a,'.
        fields: ({ _id, first, second, firstName, secondName }) => ({
          procedureId,
          appUserId: userId,
          designatedIdList: [first, second].filter(Boolean).join(),
          designatedNameList: [firstName, secondName].filter(Boolean).join(),
          ...(_id && { _id }),
        }),
      },
    ],
  })
}
