/*
 * Lists organisations with their option counts or scores, either to verify them or to read
 * results. The isresult flag settles the endpoint, the organisation to start from, the counts that
 * are shown and the window a tap opens. The current organisation is kept in chosen, which the
 * request fields read; when the picker reports another one, chosen has to change before the list
 * restarts, or the old id would be sent.
 */
import { shallowReactive } from 'vue'
import type { Vek } from '../../core/client/vek'
import { ChoiceField } from '../../core/kit/forms/choice_field'
import { PagedList } from '../../core/kit/lists/paged_list'
import type { Loaded } from '../../core/kit/page/record'
import { part } from '../../core/kit/page/retry'
import type { PickerParams } from '../../organization/organization_record'
import {
  type EvaluationParams,
  type EvaluationRights,
  hasOptions,
  type OrganizationResult,
  type PeopleParams,
  type RuleOption,
} from './evaluation_record'
import { useResults } from './people_results'
import { ValueStrip } from './value_strip'

const kinds = {
  verifying: { endpoint: 'democratic/organizationCheck/queryOrganizationResult', people: 'partyPeopleList' },
  reading: { endpoint: 'democratic/result/queryOrganizationResult', people: 'resultPeoplelist' },
}

/** The organisations below one that can be chosen, with what came out for each; a tap leads to their people. */
export function useOrganizations(
  vek: Vek,
  { baseid: basicId, ruleType }: Partial<EvaluationParams>,
  rights: EvaluationRights,
  options: Loaded<RuleOption[]> | undefined,
  isresult: boolean,
) {
  const { endpoint, people } = kinds[isresult ? 'reading' : 'verifying']
  const [actCode, id, name] = isresult
    ? [rights.jieguoActCode, rights.jieguoOrgId, rights.jieguoOrgName]
    : [rights.hedingActCode, rights.hedingOrgId, rights.hedingOrgName]
  const chosen = shallowReactive({ id, name })
  // A function, so that the id is read when it is called and not once at the start. Without an
  // organisation an empty id goes out.
  const fields = () => ({ basicId, organizationId: chosen.id ?? '' })
  const { pages, beside } = useResults<OrganizationResult>(vek, endpoint, fields)

  // The appraisal page can set up this hook twice, for verifying and for reading, and both listen
  // for the same event. The flag given to the picker is compared here so that a choice in one tab
  // leaves the other alone; a missing flag counts as false.
  vek.window.on('toBumen', (branch: PickerParams) => {
    if (!!branch.isresult !== isresult) return
    Object.assign(chosen, { id: branch.peoplesectionid, name: branch.sectionname })
    pages.restart()
  })
  const choose = () =>
    vek.open('selectBumen', actCode || 'selectBumen.html', { actCode, isresult } satisfies PickerParams)
  const open = ({ basicId: basicid, organizationId: organizationid }: OrganizationResult) =>
    vek.open(`${people}.html`, { basicid, organizationid, ruleType } satisfies PeopleParams)

  // Criteria answered by options give one column for each option, so two options and a count for
  // just one still make two columns; the score joins them only if beside.combined is set.
  // Otherwise the score is the only column.
  const card = (found: OrganizationResult) => {
    const { organizationId, organizationName, optionCount, optionUserCount, totalScore } = found
    const counts = isresult ? optionUserCount : optionCount
    const isCounted = hasOptions({ ruleType })
    return (
      <article key={organizationId} class="mx-3 mt-3 overflow-hidden rounded-xl bg-white">
        <button type="button" class="block w-full text-left" onClick={() => open(found)}>
          <span class="block px-4 py-3 font-medium">{organizationName}</span>
          <ValueStrip
            columns={[
              ...(isCounted ? (options?.value ?? []).map(({ _id, name }) => [name, counts?.[_id]] as const) : []),
              ...(!isCounted || beside.combined ? [['综合得分', totalScore] as const] : []),
            ]}
          />
        </button>
      </article>
    )
  }
  const cards = () => <PagedList pages={pages} row={card} empty="暂无结果" />
  // The columns take their names from the options, so where these were asked for, the cards are
  // drawn through part; without them they are drawn directly.
  return () => (
    <div class="min-h-full bg-ground pb-3">
      <ChoiceField label="组织" value={chosen.name} placeholder="请选择组织" onTap={choose} />
      {options ? part(options, cards) : cards()}
    </div>
  )
}
