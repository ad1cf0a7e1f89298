/*
 * Shows activities page by page under two dropdown filters, with a launch button for those who
 * hold the role. The filters live in one reactive object: the list's request reads it, the menus
 * show it, and narrow is the one place that changes it and then restarts the list. A tap on a row
 * opens the activity's own page.
 */
import { DropdownItem, DropdownMenu } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { useRoles } from '../../core/client/roles'
import { useVek } from '../../core/client/vek'
import type { Option } from '../../core/kit/forms/option_field'
import { PagedList } from '../../core/kit/lists/paged_list'
import { readPage, usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { useAnswer } from '../../core/kit/page/record'
import { TitleButton } from '../../core/kit/page/title_button'
import { type ActivityParams, type ActivityRecord, activityCategories, revisedActivities } from './activity_record'
import { ActivityRow } from './activity_row'

interface Choice {
  text: string
  value: string
}

const periods: Choice[] = [
  { text: '全部', value: '' },
  { text: '最近一周', value: '1' },
  { text: '最近一月', value: '2' },
]

/**
 * Gives undefined if the answer holds no readable page, and the menu then gets an empty list. Ids
 * become text because the value chosen is kept in state.categoryId, which is text.
 */
const readCategories = (answer: unknown) =>
  readPage<Option>(answer)?.items.map(({ _id, name }) => ({ text: name, value: String(_id) }))

/** All activities; they can be narrowed by time or by category, one at a time. */
export default defineComponent(() => {
  const vek = useVek()
  const roles = useRoles(vek)
  // Never has both fields filled: narrow clears the two before it sets one.
  const state = shallowReactive({ tcond: '', categoryId: '' })
  const activities = usePages<ActivityRecord>(
    vek,
    `${revisedActivities}findActivitys`,
    () => ({ tcond: state.tcond, categoryId: state.categoryId }),
    { noload: true },
  )
  // Asked for as soon as the screen is set up, so the choices are usually there before the menu is
  // opened.
  const categories = useAnswer(vek, activityCategories, {}, readCategories, undefined, { noload: true })

  // Choosing a period drops the category, and the other way round. The state has to be changed
  // before the restart, because the request function takes its filters from there.
  function narrow(filter: { tcond?: string; categoryId?: string }): void {
    Object.assign(state, { tcond: '', categoryId: '' }, filter)
    activities.restart()
  }
  // Without a value the title is the menu's name; with one it is left undefined, and vant shows
  // the text of the chosen option. So a tcond of 1 reads 最近一周, in the theme colour. Opening a menu
  // that has no choices asks for the categories again; this never concerns the periods, which are
  // fixed.
  const menu = (name: string, choices: Choice[], choose: (value: string) => void, value?: string) => (
    <DropdownItem
      title={value ? undefined : name}
      modelValue={value}
      options={choices}
      titleClass={value && 'text-theme!'}
      onOpen={() => choices.length || categories.load({ noload: false })}
      onUpdate:modelValue={choose}
    />
  )
  return () => (
    <Page
      title="活动列表"
      fixed
      v-slots={{
        actions: () =>
          roles.holds('addActive') && <TitleButton text="发起" onTap={() => vek.open('activitylaunch.html')} />,
      }}
    >
      <DropdownMenu>
        {/* Under a category no period holds, so that all of them can be chosen. */}
        {menu('活动时间', periods, tcond => narrow({ tcond }), state.categoryId ? undefined : state.tcond)}
        {menu('活动分类', categories.value ?? [], categoryId => narrow({ categoryId }), state.categoryId)}
      </DropdownMenu>
      <div class="min-h-0 flex-1 overflow-y-auto">
        <PagedList
          pages={activities}
          empty="暂无活动"
          row={activity => (
            <ActivityRow
              key={activity._id}
              activity={activity}
              logoOnly
              onTap={() => vek.open('activityDetail.html', { activityId: activity._id } satisfies ActivityParams)}
            />
          )}
        />
      </div>
    </Page>
  )
})
