import { defineComponent, shallowReactive } from 'vue'
import { type DataResult, same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek, type Vek } from '../../core/client/vek'
import { Avatar } from '../../core/kit/display/avatar'
import { PagedList } from '../../core/kit/lists/paged_list'
import { type ListPage, type Pages, readPage, usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { firstLetters } from '../assessment_record'
import {
  type EvaluationParams,
  hasOptions,
  type PeopleParams,
  type PersonResult,
  type QuotasParams,
  type VerdictParams,
} from './evaluation_record'

/** What an answer says beside its rows: whether there is a combined score, and which evaluation it is about. */
interface Beside {
  combined: boolean
  basicName?: string
  ruleId?: string
}

/** Results come as a row of values: a flag, the records, the paging, and the evaluation. */
export function useResults<T>(vek: Vek, endpoint: string, fields: () => object, later = false) {
  const beside = shallowReactive<Beside>({ combined: false })
  const read = (answer: unknown, asked: number): ListPage<T> | undefined => {
    const { data } = answer as DataResult<unknown>
    const values = Array.isArray(data) ? data : []
    Object.assign(beside, values[3], { combined: same(values[0], 1) })
    // Where there are no rows, nothing may stand in their place.
    return readPage<T>(values.length ? values : answer, asked)
  }
  const pages: Pages<T> = usePages<T>(vek, endpoint, () => ({ size: 10, ...fields() }), { read, later })
  return { pages, beside }
}

/** A score of nothing is none. */
const verdictOf = ({ organizationCheckScore }: PersonResult): string =>
  Number(organizationCheckScore) === 0 ? '' : textOf(organizationCheckScore)

interface Look {
  ruleType: EvaluationParams['ruleType']
  /** The organisation's own score is given here. */
  verifies: boolean
  /** What stands in place of a score that has not been given. */
  none: string
}

/** People with what came out for them; a tap tells it criterion by criterion. */
export function useVerdicts(vek: Vek, fields: () => object, { ruleType, verifies, none }: Look) {
  const { pages, beside } = useResults<PersonResult>(vek, 'democratic/organizationCheck/queryUserResult', fields)

  const openResults = ({ basicId, userName, userId }: PersonResult) =>
    vek.open('partydetail.html', {
      baseId: basicId,
      title: beside.basicName,
      peoplename: userName,
      peopleid: userId,
      ruleid: hasOptions({ ruleType }) ? beside.ruleId : '',
    } satisfies QuotasParams)
  const verify = (person: PersonResult) =>
    vek.open('partysScore.html', {
      userid: person.userDetailId,
      seetype: verdictOf(person) ? '2' : '1',
    } satisfies VerdictParams)

  const row = (person: PersonResult) => {
    const { userId, userName, organizationName, result, selfScore, totalScore } = person
    const label = verdictOf(person) || none
    return (
      <div key={userId} class="flex items-center border-b border-line">
        <button
          type="button"
          class="flex min-h-[64px] min-w-0 flex-1 items-center gap-3 px-4 py-2 text-left"
          onClick={() => openResults(person)}
        >
          <Avatar class="size-10" />
          <span class="min-w-0 flex-1">
            <span class="flex flex-wrap items-baseline gap-x-2">
              {userName}
              <span class="text-sm text-muted">{firstLetters(organizationName, 8)}</span>
            </span>
            <span class="flex flex-wrap gap-x-4 text-sm text-muted">
              <span>{hasOptions({ ruleType }) ? `综合结果：${textOf(result)}` : `自评分：${textOf(selfScore)}`}</span>
              {beside.combined && <span>综合得分{textOf(totalScore)}</span>}
            </span>
          </span>
          {!verifies && <span class="max-w-2/5 text-theme wrap-anywhere">{label}</span>}
        </button>
        {verifies && (
          <button
            type="button"
            class="min-h-11 max-w-2/5 min-w-16 px-4 text-theme wrap-anywhere"
            onClick={() => verify(person)}
          >
            {label}
          </button>
        )}
      </div>
    )
  }
  return () => <PagedList pages={pages} row={row} empty="暂无人员" />
}

/** The people of an organisation. */
export default defineComponent((props: { verifies?: boolean }) => {
  const vek = useVek()
  const { basicid, organizationid, ruleType } = vek.params<PeopleParams>()
  const { verifies = false } = props
  const fields = () => ({ basicId: basicid, organizationId: organizationid })
  const list = useVerdicts(vek, fields, { ruleType, verifies, none: verifies ? '组织核定' : '未评分' })
  return () => <Page title={verifies ? '组织核定' : '结果查询'}>{list()}</Page>
})
