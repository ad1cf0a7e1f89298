import { defineComponent, shallowRef } from 'vue'
import { orNone } from '../core/client/texts'
import { useVek } from '../core/client/vek'
import { Avatar } from '../core/kit/display/avatar'
import { LabelRows } from '../core/kit/display/label_rows'
import { Page } from '../core/kit/page/page'
import { TabPages } from '../core/kit/page/tab_pages'
import { basicRows, cardRows, type MemberRecord, partyRows } from './member_record'

/** What the organisation knows about one member. */
export default defineComponent(() => {
  const vek = useVek()
  const member = shallowRef<MemberRecord | null>(null)
  vek.ajax<MemberRecord>('user/findUserById', { userId: vek.param('myid') }, answer => {
    member.value = answer
  })

  const tab = (title: string, rows: typeof basicRows) => ({
    title,
    content: () => <LabelRows class="pb-6" rows={cardRows(rows, member.value!)} />,
  })
  return () => (
    <Page title="党员信息" fixed missing={!member.value}>
      {member.value && (
        <>
          <header class="flex flex-none items-center gap-4 px-4 py-5">
            <Avatar class="size-14" />
            <div class="min-w-0">
              <h2 class="text-xl font-medium">{member.value.name}</h2>
              <p class="text-sm text-muted">{orNone(member.value.bumenName)}</p>
            </div>
          </header>
          <TabPages pages={[tab('基本信息', basicRows), tab('党内信息', partyRows)]} />
        </>
      )}
    </Page>
  )
})
