import { defineComponent } from 'vue'
import { useVek } from '../core/client/vek'
import { form, rowsOf } from '../core/kit/forms/record_form'
import { useForm } from '../core/kit/forms/use_form'
import { processEndpoint } from '../development/materials/material_store'
import type { Procedure, ProcessRecord } from './process_record'

interface Props {
  process: ProcessRecord
  procedure: Procedure
  onLeave: () => void
  onSaved: () => void
}

/** One or two members of the person's branch, chosen for what the procedure is called. */
export const Designation = defineComponent((props: Props) => {
  const { process, procedure } = props
  const place = { procedureId: procedure._id, userId: process.userId }
  const options = {
    endpoint: 'recruit/findUserByBumenId',
    fields: () => ({ bumenId: process.user.partyBumenId }),
  }
  const person = <F extends string>(field: F) =>
    rowsOf({ kind: 'option', field, text: `${field}Name`, label: procedure.name, options })
  const { parts, missing } = useForm(
    useVek(),
    form({
      title: procedure.name,
      rows: [[...person('first'), ...person('second')]],
      start: { firstName: '', secondName: '' },
      loads: [
        {
          ...{ endpoint: `${processEndpoint}getPMPDeveRecordByProcedure`, fields: place, mayLack: true },
          take: ({ _id, designatedIdList, designatedNameList }) => {
            const [first = '', second = ''] = designatedIdList ?? []
            const [firstName = '', secondName = ''] = designatedNameList ?? []
            return { _id, first, second, firstName, secondName }
          },
        },
      ],
      actions: [
        {
          ...{ text: '确定', save: `${processEndpoint}addOrUpdateDeveRecord`, bare: true },
          checks: [['firstName', `请选择${procedure.name}`]],
          fields: ({ _id, first, second, firstName, secondName }) => ({
            ...{ procedureId: procedure._id, appUserId: process.userId },
            designatedIdList: [first, second].filter(Boolean).join(),
            designatedNameList: [firstName, secondName].filter(Boolean).join(),
            ...(_id && { _id }),
          }),
          done: props.onSaved,
        },
      ],
      cancel: props.onLeave,
    }),
  )
  return () => (
    <div class="bg-ground pb-3">
      <h2 class="bg-white px-12 py-4 text-center text-lg font-medium">{procedure.name}</h2>
      {!missing() && parts.default()}
      <div class="px-4 pt-1">{parts.foot?.()}</div>
    </div>
  )
})
