/*
 * Lists the people enrolled in one activity, page by page, with their number in the title.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { PersonRow } from '../../core/kit/display/person_row'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { type ActivityParams, type EnrollRecord, enrolledPeople } from './activity_record'

/** Everybody who has enrolled in an activity; each leads to the own page. */
export default defineComponent(({ personPage }: { personPage: string }) => {
  const vek = useVek()
  const { activityId } = vek.params<ActivityParams>()
  // The activity's id from the screen's parameters goes along with the request for the list.
  const people = usePages<EnrollRecord>(vek, enrolledPeople, () => ({ activityId }), { noload: true })
  // The page behind a row comes in as a prop, so the same list can lead to different pages; it is
  // opened with the person's userId.
  const row = ({ userId, userName, userAvatar }: EnrollRecord) => (
    <PersonRow
      key={userId}
      person={{ name: userName, avatar: userAvatar }}
      onTap={() => vek.open(personPage, { userId })}
    />
  )
  // As long as the total is unknown the title has no number. The test is for undefined, so that a
  // total of 0 still shows.
  return () => (
    <Page title={people.total === undefined ? '报名人员' : `报名人员(${people.total})`}>
      <PagedList pages={people} row={row} empty="暂无人员报名" />
    </Page>
  )
})
