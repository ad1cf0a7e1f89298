/*
 * Draws one of the dashboards as pages to swipe through. Where a dashboard has choices, its cards
 * share one scope, and the section on display loads again with each choice and each visit. Where
 * it has none, each card gets a scope of its own, and the cards of all sections load at the start.
 */
import { defineComponent, shallowRef } from 'vue'
import { recordOrNone } from '../core/client/records'
import { orNone, textOf } from '../core/client/texts'
import { useVek } from '../core/client/vek'
import { Page } from '../core/kit/page/page'
import { useAnswer } from '../core/kit/page/record'
import { TabPages } from '../core/kit/page/tab_pages'
import type { BranchContact } from '../mine/branch/branch_record'
import { ChoiceFields } from './choice_fields'
import { cockpit } from './cockpit'
import type { Dashboard } from './dashboard_record'
import { FigureCard } from './figure_card'
import { newScope, useCard } from './figures'
import { memberDashboard } from './member_dashboard'
import { RankingPair, type RankingPairHandle } from './ranking_pair'

const dashboards = { cockpit, memberDashboard }

/** Figures about an organisation in sections that can be swiped, below whom to ask in the user's own branch. */
export default defineComponent((props: { dashboard: keyof typeof dashboards }) => {
  const vek = useVek()
  vek.window.renews = 'never'
  // Charts keep the app's own colours around them, whatever the tenant's are.
  vek.setTheme()
  // Read once during setup; a later change of the property would not switch the dashboard.
  const { title, choices, fields, sections }: Dashboard = dashboards[props.dashboard]
  const scope = newScope(vek)
  // The contact belongs to the user's own branch and does not follow the organisation chosen in
  // the scope.
  const own = { bumenId: vek.currentUser()?.bumenId }
  const contact = useAnswer(vek, 'user/findBybumenId', own, recordOrNone<BranchContact>)
  const rankingPair = shallowRef<RankingPairHandle>()
  // Sections without cards get an empty list, so that a place means the same section here as in
  // `sections`.
  const loaded = sections.map(({ cards = [] }) =>
    cards.map(card => useCard(vek, card, choices ? scope : newScope(vek), fields)),
  )
  // A plain variable is enough, since only reload reads it and nothing is drawn from it.
  let shown = 0

  // With choices only the first section loads now, for the cockpit its three cards of meetings;
  // the others wait until show reaches them.
  for (const card of (choices ? loaded.slice(0, 1) : loaded).flat()) card.load()

  function reload(): void {
    for (const card of loaded[shown]) card.load()
    // The pair keeps its own lists, so it is restarted through its handle, which is unset until
    // the pair has been drawn.
    if (sections[shown].rankings) rankingPair.value?.restart()
  }
  function show(at: number): void {
    // Has to be set first, because reload works on the section named here.
    shown = at
    if (choices) reload()
  }

  const head = () => {
    const { bumenName, name, phone } = contact.value ?? {}
    return (
      <section class="flex-none bg-theme-soft px-4 py-3">
        <h2 class="min-h-6 font-medium">{textOf(bumenName)}</h2>
        <p class="flex flex-wrap gap-x-4 text-sm text-muted">
          <span>支部书记：{contact.value && orNone(name)}</span>
          <span>联系电话：{contact.value && orNone(phone)}</span>
        </p>
      </section>
    )
  }
  return () => (
    <Page title={title} fixed>
      {head()}
      {choices && (
        <div class="flex-none px-4 py-2">
          <ChoiceFields choices={choices} scope={scope} eager onChange={reload} />
        </div>
      )}
      <TabPages
        onChange={show}
        pages={sections.map(({ title, rankings }, at) => ({
          title,
          content: () =>
            rankings ? (
              <RankingPair ref={rankingPair} names={rankings} fields={fields && (() => fields(scope))} />
            ) : (
              loaded[at].map(card => <FigureCard key={card.card.title} loaded={card} />)
            ),
        }))}
      />
    </Page>
  )
})
