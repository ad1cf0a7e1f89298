/*
 * Shows one member, named by the window's `myid`, as a head line above two tabs of labelled rows.
 * The row lists in `member_record` decide which fields each tab has and how codes become text;
 * `cardRows` applies them to the loaded record. Until that record is there, the page counts as
 * missing and draws neither head nor tabs.
 */
import { defineComponent } from 'vue'
import { orNone } from '../core/client/texts'
import { useVek } from '../core/client/vek'
import { LabelRows } from '../core/kit/display/label_rows'
import { PersonHead } from '../core/kit/display/person_row'
import { Page } from '../core/kit/page/page'
import { useRecord } from '../core/kit/page/record'
import { TabPages } from '../core/kit/page/tab_pages'
import { basicRows, cardRows, type MemberRecord, partyRows } from './member_record'
import type { OrganizationParams } from './organization_record'

/** What the organisation knows about one member. */
export default defineComponent(() => {
  const vek = useVek()
  const member = useRecord<MemberRecord>(vek, 'user/findUserById', { userId: vek.params<OrganizationParams>().myid })

  const tab = (title: string, rows: typeof basicRows | typeof partyRows) => ({
    title,
    // The assertion holds because the tabs are built only in the branch that has checked
    // `member.value`.
    content: () => <LabelRows class="pb-6" rows={cardRows(rows, member.value!)} />,
  })
  return () => (
    <Page title="党员信息" fixed missing={!member.value}>
      {member.value && (
        <>
          <PersonHead class="p-4" person={{ name: member.value.name }} line={orNone(member.value.bumenName)} />
          <TabPages pages={[tab('基本信息', basicRows), tab('党内信息', partyRows)]} />
        </>
      )}
    </Page>
  )
})
