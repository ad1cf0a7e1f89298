/*
 * Shows the launched meetings in tabs, one for each category below the parent given in the
 * window's parameters. Once the roles are known and the framework type is 0, `ask` fetches the
 * categories and `openTab` gives each one its own search text and paged list. The active tab's
 * category then decides whether the launch button appears and what it passes on. `state` ties
 * these steps together and also records a failure, which the page shows as missing.
 */
import { defineComponent, reactive, shallowReactive } from 'vue'
import { type DataResult, same } from '../../core/client/records'
import { useRoles } from '../../core/client/roles'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { type Pages, usePages } from '../../core/kit/lists/pages'
import { SearchBar } from '../../core/kit/lists/search_bar'
import { FloatButtons } from '../../core/kit/page/float_buttons'
import { Page } from '../../core/kit/page/page'
import { TabPages } from '../../core/kit/page/tab_pages'
import { ClassicMeetingRow } from '../classic_row'
import { classicMeetings, type MeetingParams, type MeetingRecord } from '../meeting_record'

interface Category {
  _id: string
  name: string
  actCode: string
  frameworkType: number
}

/**
 * Each tab owns its text and its pages, so a search in one leaves the others as they were.
 */
interface Tab {
  category: Category
  text: { value: string }
  meetings: Pages<MeetingRecord>
}

/** The meetings that the user has launched, a tab for each category below the given one. */
export default defineComponent(() => {
  const vek = useVek()
  const { allid: parentId, alname, classifystateText, frameworkType, modelType } = vek.params<MeetingParams>()
  const isParty = same(frameworkType, 0)
  // Only the top-level fields are tracked, so tabs have to be replaced as a whole array; pushing
  // into it would not cause a render. The search text therefore needs its own `reactive` in
  // `openTab`.
  const state = shallowReactive({ tabs: [] as Tab[], active: 0, failed: false })
  const roles = useRoles(
    vek,
    () => isParty && ask(),
    () => {
      if (!roles.known) state.failed = true
    },
  )

  // `answered` separates a failed request from an empty result. An answer without `data` gives no
  // tabs but still counts as answered, so the page is not marked as missing.
  function ask(): void {
    let answered = false
    vek.ajax<DataResult<Category[]>>(
      'reuseFunctionCategory/findCategoryByParentId',
      { parentId },
      answer => {
        if (!answer) return
        answered = true
        state.tabs = (answer.data ?? []).map(openTab)
      },
      {
        // Reads the flag that the answer callback sets, so it has to run after that callback.
        ended() {
          state.failed = !answered
        },
      },
    )
  }
  function openTab(category: Category): Tab {
    const text = reactive({ value: '' })
    // The function reads `text.value` when it is called, so a restart after typing searches for
    // the new text within this category.
    const meetings = usePages<MeetingRecord>(vek, `${classicMeetings}queryme`, () => ({
      'regex:title': text.value,
      size: 10,
      meetType: category._id,
    }))
    return { category, text, meetings }
  }

  // `params` is spread first, so the category's own values win over fields of the same name.
  // `frameworkType` here is the category's and hides the one from the window's parameters, while
  // `modelType` is passed through unchanged.
  const open = (page: string, { _id, name, frameworkType, actCode }: Category, params: MeetingParams = {}) =>
    vek.open(`${page}.html`, {
      ...params,
      type: frameworkType,
      classifystate: _id,
      classifystateText: name,
      modelType,
      actCode,
    } satisfies MeetingParams)

  const row = (category: Category, meeting: MeetingRecord) => (
    <ClassicMeetingRow
      key={meeting._id}
      meeting={meeting}
      onTap={() => open('detail', category, { detaillsId: meeting._id, userId: meeting.userId })}
    />
  )
  const page = ({ category, text, meetings }: Tab) => (
    <div class="flex h-full flex-col">
      <SearchBar v-model={text.value} onSearch={meetings.restart} />
      <div class="min-h-0 flex-1 overflow-y-auto pb-20">
        <PagedList pages={meetings} empty="暂无会议" row={meeting => row(category, meeting)} />
      </div>
    </div>
  )

  return () => {
    // Before the categories arrive, or when there are none, the fallback leaves `category`
    // undefined and the launch button out.
    const { category } = state.tabs[state.active] ?? {}
    return (
      <Page title={isParty ? alname : classifystateText} fixed missing={state.failed}>
        {state.tabs.length > 0 && (
          <TabPages
            pages={state.tabs.map(tab => ({
              id: String(tab.category._id),
              title: tab.category.name,
              content: () => page(tab),
            }))}
            onChange={active => {
              // The index is kept here because the launch button lies outside the tabs and must
              // follow the one in view.
              state.active = active
            }}
          />
        )}
        {category && roles.manages(category.actCode) && (
          <FloatButtons buttons={[{ label: '发布', onTap: () => open('launch', category) }]} />
        )}
      </Page>
    )
  }
})
