/*
 * Shows the member's place, stars and total, then the best three, a saying in one look, and the
 * points by category. The day's score and the saying are asked for on their own. The rest is a
 * chain: the ranking's answer starts the list of categories, and that list starts the standings
 * and totals of each. The chain is needed because the ranking may tell the id for which the points
 * are asked.
 */
import { computed, defineComponent, shallowRef } from 'vue'
import type { Saying } from '../../community/detail/saying_body'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Chart } from '../../core/kit/charts/chart'
import type { ChartRecord } from '../../core/kit/charts/chart_record'
import { Avatar } from '../../core/kit/display/avatar'
import { Icon } from '../../core/kit/display/icon'
import { plainText } from '../../core/kit/display/plain_text'
import { Page } from '../../core/kit/page/page'
import { type Loaded, useList, useRecord } from '../../core/kit/page/record'
import { part, Retry, RetryLine } from '../../core/kit/page/retry'
import { Nothing, Section } from '../../core/kit/page/section'
import { TabPages } from '../../core/kit/page/tab_pages'
import { Stars } from '../stars'
import { type CategoryPoints, usePointsByCategory } from './category_points'
import type { KindTotal, PersonRanking, PointsHistoryParams, RankedPerson, ScoreCategory } from './points_record'
import { starRating, type TodayScore } from './today'

/**
 * What sets one edition's dashboard apart from another's.
 */
interface Look {
  pieTitle: string
  /** Names of kinds stand in lines of two letters. */
  pairs?: boolean
  /** The saying of the week stands below the best. */
  saying?: true
}

const looks = {
  classic: { pieTitle: '学习积分分布图', pairs: true },
  revised: { pieTitle: '积分分布图', saying: true },
} satisfies Record<string, Look>

/**
 * Compared exactly with the category names that the server sends. If no category bears this name,
 * the pie's place stays blank.
 */
const studyCategory = '学习积分'
const rewardCategory = '奖励积分'
/**
 * Applied before any points are asked for, so the left-out category costs no request and gets no
 * tab.
 */
const isShown = ({ name }: ScoreCategory) => name !== rewardCategory

/** No slice is smaller than nothing, so what took points back has none. */
export function studyPie(totals: KindTotal[]): ChartRecord {
  // Totals of 5, 0 and -2 give a single slice of 5. When nothing is above zero, one item named
  // 暂无数据 with value 0 stands in, so the chart still has something to name.
  const items = totals.filter(({ total }) => total > 0).map(({ typeName, total }) => ({ name: typeName, value: total }))
  return { kind: 'pie', caption: '积分', items: items.length ? items : [{ name: '暂无数据', value: 0 }] }
}

/** The member's standing at a glance: place, stars of the day, total, the best three, and the points by category. */
export default defineComponent((props: { look: keyof typeof looks }) => {
  const vek = useVek()
  vek.window.renews = 'never'
  // The annotation widens the chosen look, so that `pairs` and `saying` can be read even from a
  // look that leaves them out.
  const { pieTitle, pairs, saying: says }: Look = looks[props.look]
  // Undefined until the ranking has come, since the list is only created in its callback. The
  // sections test for this before drawing the categories.
  const categories = shallowRef<Loaded<ScoreCategory[]>>()
  // A shallow ref is enough: the list is replaced as a whole, and the list and its entries are
  // reactive themselves, so a dropped category or a late total still redraws.
  const all = shallowRef<CategoryPoints[]>([])
  // Undefined until the totals of the study category are there. An empty list of totals does count
  // as there and leads to the placeholder slice.
  const pie = computed(() => {
    const totals = all.value.find(({ category }) => category.name === studyCategory)?.totals
    return totals && studyPie(totals)
  })
  // Without `saying` in the look nothing is asked, and the same falsy value later keeps the
  // quotation off the page.
  const saying = says && useRecord<Saying>(vek, 'app/celebratedDictum/get', {}, undefined, { nowait: true })
  const today = useRecord<TodayScore>(vek, 'app/ScorePartyMember/getTodayScoreByUserId')
  const ranking = useRecord<PersonRanking>(vek, 'app/score/getUserCharts', { page: 1 }, () => {
    categories.value = useList<ScoreCategory>(vek, 'app/personnelIntegral/scoreCategoryList', {}, found => {
      all.value = usePointsByCategory(
        vek,
        ownId(),
        found.filter(isShown),
        (totals): ChartRecord => ({
          kind: 'bars',
          items: totals.map(({ typeName, total }) => ({ name: typeName, value: total })),
          pairs,
        }),
      )
    })
  })
  // The id in the ranking goes before that of the stored member. The callbacks above use this
  // constant before its declaration, which works only because they run after set-up has passed
  // this line.
  const ownId = () => ranking.value?.user?._id ?? vek.currentUser()?._id

  // As on the person's page, `userName` holds the category's name.
  const openHistory = ({ name }: ScoreCategory) =>
    vek.open('../mine/historyrecords.html', { userId: ownId() ?? '', userName: name } satisfies PointsHistoryParams)

  const fact = (label: string, value: unknown) => (
    <div class="flex flex-col items-center gap-1.5">
      <dt class="text-sm text-muted">{label}</dt>
      <dd class="flex min-h-7 items-center text-lg font-semibold text-theme">{value}</dd>
    </div>
  )
  const facts = () => {
    // Before the ranking comes the place reads NO; afterwards a `sort` of 3 reads NO.3, and an
    // answer without one reads NO.--.
    const { sort, user } = ranking.value ?? {}
    return (
      <dl class="grid grid-cols-[1fr_auto_1fr] gap-2 border-b border-line px-2 py-4">
        {fact('个人排名', ranking.value ? `NO.${sort ?? '--'}` : 'NO')}
        {fact('星级评议', <Stars lit={today.value ? starRating(today.value) : 0} />)}
        {fact('累计积分', user?.totalScore)}
      </dl>
    )
  }

  // Without a person the item is drawn empty, not left out. With a list of two, the third column
  // stays free and the first place keeps the middle.
  const step = (person: RankedPerson | undefined, place: number) => (
    <li class={['flex min-w-0 flex-col items-center text-center', place === 1 ? 'pb-5' : 'pt-5']}>
      {person && (
        <>
          <Avatar class={[place === 1 ? 'size-16' : 'size-13', 'border-2 border-theme']} fileId={person.avatar} />
          <span class="-mt-2.5 rounded-full bg-button px-2 text-xs text-white">NO.{place}</span>
          <span class="mt-1 max-w-full truncate">{person.name}</span>
          <span class="font-medium text-theme">{person.totalScore}</span>
        </>
      )}
    </li>
  )
  // The second comes before the first so that the winner stands in the middle; the smaller top
  // padding lifts that step. People after the third are ignored.
  const podium = ([first, second, third]: RankedPerson[]) => (
    <section class="px-4 pt-4">
      <ol class="grid grid-cols-3 gap-2">
        {step(second, 2)}
        {step(first, 1)}
        {step(third, 3)}
      </ol>
      <button
        type="button"
        class="flex min-h-11 w-full items-center justify-center text-sm text-muted"
        onClick={() => vek.open('../mine/scoreRankUser.html')}
      >
        查看个人排名
        <Icon name="next" />
      </button>
    </section>
  )

  // The heading is drawn before the answers: no points after the colon, and -- for the place. The
  // retry line asks only for this category's totals, not for its standing.
  const page = ({ category, points, place, totals, chart, again }: CategoryPoints) => (
    <>
      <div class="flex flex-wrap items-center gap-x-3 pt-2">
        <span class="flex flex-1 items-center gap-1.5 font-medium whitespace-nowrap">
          <Icon name="points" class="size-5! text-theme" />
          {category.name}:{points}
        </span>
        <span class="text-sm whitespace-nowrap text-muted">排名:{place ?? '--'}</span>
        <button type="button" class="min-h-11 text-sm text-theme" onClick={() => openHistory(category)}>
          查看详情
        </button>
      </div>
      <div class="h-64">
        {again && <RetryLine onTap={again} />}
        {totals && !totals.length && <Nothing text="暂无内容" />}
        {chart && !!totals?.length && <Chart chart={chart} />}
      </div>
    </>
  )

  const byCategory = () => (
    <>
      <Section class="mt-4" title={pieTitle}>
        <div class="h-64">{pie.value && <Chart chart={pie.value} />}</div>
      </Section>
      <Section title="学习完成率">
        <TabPages
          flow
          pages={all.value.map(found => ({
            id: found.category._id,
            title: found.category.name,
            content: () => page(found),
          }))}
        />
      </Section>
    </>
  )
  /** A person without a single standing is one that did not come. */
  const standings = (found: ScoreCategory[]) =>
    all.value.length ? byCategory() : found.some(isShown) && <Retry onTap={() => categories.value?.load()} />

  // A missing `list` counts as empty and gives three bare steps. Below them, `standings` offers a
  // retry if categories were to be shown but none kept a standing; if the reward category was the
  // only one, it draws nothing. The saying reads 无 for as long as it has no text.
  const sections = ({ list = [] }: PersonRanking) => (
    <>
      {podium(list)}
      {saying && (
        <blockquote class="mx-4 mt-2 rounded-xl bg-ground px-4 py-3 leading-relaxed wrap-anywhere">
          {plainText(saying.value?.content) || '无'}
          <footer class="text-right text-sm text-muted">——{textOf(saying.value?.source) || '无'}</footer>
        </blockquote>
      )}
      {categories.value && part(categories.value, standings, Retry)}
    </>
  )
  // The facts stand outside `part`, so they are on screen with their fallbacks while the ranking
  // is awaited or has failed.
  return () => (
    <Page title="星级评议">
      {facts()}
      {part(ranking, sections, Retry)}
    </Page>
  )
})
