/*
 * Draws a searchable list of people, either those somebody manages or those with a submission to
 * decide about. The list prop picks a table entry that names the endpoint, turns the search text
 * into request fields and maps a record to a common row shape. The component needs to know only
 * that shape: it draws the row and opens the process view with the parameters the row carries.
 */
import { defineComponent, shallowRef } from 'vue'
import { same } from '../core/client/records'
import { orNone, textOf } from '../core/client/texts'
import { useVek } from '../core/client/vek'
import { PersonRow } from '../core/kit/display/person_row'
import type { StateLook } from '../core/kit/display/state_badge'
import { PagedList } from '../core/kit/lists/paged_list'
import { usePages } from '../core/kit/lists/pages'
import { SearchBar } from '../core/kit/lists/search_bar'
import { Page } from '../core/kit/page/page'
import { stateLine } from '../development/lists/development_row'
import type { PersonItem } from '../organization/organization_record'
import type { ProcessAudit, ProcessParams } from './process_record'

interface Row {
  person: { name: string; avatar?: string }
  organisation?: string
  line: string
  state?: StateLook
  opens: ProcessParams
}

interface PeopleList<T> {
  title: string
  endpoint: string
  /** What is asked for with a search text. */
  fields: (text: string) => Record<string, string>
  row: (record: T) => Row
}

const waits = (text: string): StateLook => ({ text, color: 'var(--color-warn)' })
const granted = (text: string): StateLook => ({ text, color: 'var(--color-good)' })

/**
 * The type is looked at first because the same state reads differently: state 2 is 未通过 for type 1
 * but 已备案 for type 0, where everything except 0 counts as recorded. For other types a state that
 * is neither 1 nor 2 shows as waiting.
 */
function auditState({ type, state }: Pick<ProcessAudit, 'type' | 'state'>): StateLook {
  if (same(type, 0)) return same(state, 0) ? waits('待备案') : granted('已备案')
  if (same(state, 1)) return granted('已通过')
  return same(state, 2) ? { text: '未通过', color: 'var(--color-bad)' } : waits('待审核')
}

/**
 * Lets entries with different record types stand in one table. It is a bare cast with no check at
 * run time, so the type argument has to fit what the endpoint answers.
 */
const list = <T,>(entry: PeopleList<T>) => entry as PeopleList<unknown>

const lists = {
  managed: list<PersonItem>({
    title: '党员发展管理',
    endpoint: 'user/queryUserList',
    fields: queryTitle => ({ queryTitle, actCode: 'pmpManage' }),
    row: ({ _id, name, avatar, bumenName, gender }): Row => ({
      person: { name, avatar },
      organisation: bumenName,
      line: `性别：${same(gender, 0) ? '男' : '女'}`,
      opens: { userId: _id },
    }),
  }),
  audits: list<ProcessAudit>({
    title: '党员发展审批',
    endpoint: 'partyMenberProgress/getAuditList',
    fields: text => ({ 'regex:targetUserName': text }),
    // isExamine is text and is given in both cases: its mere presence makes the process view hide
    // the acts on procedures, and 'true' makes it offer the decision.
    row: (audit): Row => ({
      person: { name: audit.targetUserName, avatar: audit.targetUserAvatar },
      organisation: audit.organizationName,
      line: `时间：${orNone(audit.auditTime)}`,
      state: auditState(audit),
      opens: {
        userId: audit.targetUserId,
        types: audit.type,
        _id: audit._id,
        isExamine: same(audit.state, 0) ? 'true' : 'false',
      },
    }),
  }),
}

/** People whose way to membership somebody manages or decides about. */
export default defineComponent((props: { list: keyof typeof lists }) => {
  const vek = useVek()
  const { title, endpoint, fields, row } = lists[props.list]
  const text = shallowRef('')
  // The fields are passed as a function so that the search text can be read anew for a request and
  // is not fixed at setup.
  const pages = usePages<unknown>(vek, endpoint, () => fields(text.value))

  // An audit row is keyed by its submission, since one person may have several; a managed row has
  // no _id in opens and falls back to the userId, then to its position.
  const draw = (record: unknown, at: number) => {
    const { person, organisation, line, state, opens } = row(record)
    return (
      <PersonRow
        key={opens._id ?? opens.userId ?? at}
        class="border-b border-line"
        person={{ ...person, name: `${textOf(person.name)} | ${orNone(organisation)}` }}
        line={stateLine(line, state)}
        onTap={() => vek.open('joinPartyProcess.html', { ...opens })}
      />
    )
  }
  return () => (
    <Page title={title} fixed>
      <SearchBar v-model={text.value} onSearch={pages.restart} />
      <div class="min-h-0 flex-1 overflow-y-auto">
        <PagedList pages={pages} row={draw} />
      </div>
    </Page>
  )
})
