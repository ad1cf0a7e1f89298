/*
 * Draws the entry page of one affair module as tabs of searchable lists, with a title button that
 * begins a new affair. The module's entry in `affairModules` gives the title and the state badges,
 * while `moduleCode` from the page's parameters goes into the affair queries, the role check and
 * the pages opened from here. A card leads to the flow page with its affair's id; the title button
 * leads there without one.
 */
import { Button } from 'vant'
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useRoles } from '../../core/client/roles'
import { cutText, textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import type { Card } from '../../core/kit/display/record_card'
import type { StateLook } from '../../core/kit/display/state_badge'
import { useListTab } from '../../core/kit/lists/list_tab'
import { Page } from '../../core/kit/page/page'
import { TabPages } from '../../core/kit/page/tab_pages'
import { TitleButton } from '../../core/kit/page/title_button'
import {
  type AffairModule,
  type AffairParams,
  type AffairRecord,
  affairModules,
  type ModuleParams,
  type SlotParams,
  type TimeSlot,
} from './affair_record'

/**
 * There is no third look: a slot whose state is missing or is anything but 1 falls to `closed`.
 */
const slotLooks = {
  open: { text: '可选', color: '#fff', background: '#007aff' },
  closed: { text: '不可选', color: '#fff', background: '#d61d1d' },
} satisfies Record<string, StateLook>

/** A module's affairs: those that the user began, those that wait for the user, and the times that can be booked. */
export default defineComponent((props: { module: AffairModule; slots?: boolean }) => {
  const vek = useVek()
  const { moduleCode = '' } = vek.params<ModuleParams>()
  const { title, states } = affairModules[props.module]
  const roles = useRoles(vek)

  // The key is left out altogether when there is no id, and the flow page then shows the first
  // step's empty form.
  const open = (affairId?: string) =>
    vek.open('flowPath.html', { ...(affairId && { affairId }), moduleCode } satisfies AffairParams)
  // Both affair tabs send the same fields and draw the same cards, so the endpoint alone decides
  // whose affairs come back.
  const affairs = (title: string, endpoint: string) =>
    useListTab<AffairRecord>(vek, {
      title,
      endpoint,
      search: '搜索',
      empty: '暂无事项',
      fields: search => ({ 'regex:title': search, moduleCode }),
      // A state that the module's table does not list gives no badge: `appeal` knows 1 to 4, so an
      // 8 there yields undefined. Place and time are shown only in a module with slots.
      card: ({ _id, title, adress, formatStarTime, state }): Card => ({
        title: cutText(title, 40),
        badge: states[Number(state)],
        rows: props.slots ? [...(adress ? ([['地点', adress]] as const) : []), ['时间', formatStarTime]] : [],
        open: () => open(_id),
      }),
    })
  const add = () => vek.open('editOption.html', { moduleCode } satisfies SlotParams)
  // Kept as a function so that the list is set up only for a module with slots.
  const times = () =>
    useListTab<TimeSlot>(vek, {
      title: '预约时间',
      endpoint: 'app/affair/option/query',
      search: '搜索',
      empty: '暂无预约时间',
      fields: search => ({ 'regex:about': search }),
      request: { noload: true, force: true },
      // The role is asked for inside the function, not during setup, when the roles may not be
      // known yet.
      lead: () =>
        roles.holds(moduleCode) && (
          <div class="px-3 pt-3">
            <Button block type="primary" onClick={add}>
              添加
            </Button>
          </div>
        ),
      card: ({ _id, formatOptime, adress, about, createTimeFormat, state }): Card => ({
        title: `预约时间: ${textOf(formatOptime)}`,
        badge: same(state, 1) ? slotLooks.open : slotLooks.closed,
        rows: [
          ['地点', adress],
          ['主要内容', about],
          ['发布时间', createTimeFormat],
        ],
        // The same page is opened by `add` without an `optionId`; here the id says which slot is
        // meant.
        open: vek => vek.open('appointmentDetaile.html', { optionId: _id, moduleCode } satisfies SlotParams),
      }),
    })
  const pages = [
    affairs('我的发起', 'app/affair/query'),
    affairs('我的待办', 'app/affair/queryAdmin'),
    ...(props.slots ? [times()] : []),
  ]
  const actions = () => <TitleButton text="发起" onTap={() => open()} />
  return () => (
    <Page title={title} fixed v-slots={{ actions }}>
      <TabPages pages={pages} />
    </Page>
  )
})
