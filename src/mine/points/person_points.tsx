/*
 * Shows one person's points, a page for each category with its rules and a bar chart. The
 * categories are loaded first; their arrival starts `usePointsByCategory`, which asks for each
 * standing and then for its bars. The list it returns is reactive and loses a category whose
 * standing does not come, so pages fill in or vanish without further steps here.
 */
import { defineComponent } from 'vue'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Chart } from '../../core/kit/charts/chart'
import type { ChartRecord } from '../../core/kit/charts/chart_record'
import { Icon } from '../../core/kit/display/icon'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import { RetryLine } from '../../core/kit/page/retry'
import { Nothing } from '../../core/kit/page/section'
import { TabPages } from '../../core/kit/page/tab_pages'
import { type Bars, type CategoryPoints, usePointsByCategory } from './category_points'
import type { PersonPointsParams, PointsHistoryParams, ScoreCategory } from './points_record'

interface Props {
  /** A single category stands without a title over it. */
  singleBare?: boolean
  /**
   * Laid over the record that `kindBars` makes, for every chart on the screen.
   */
  barWidth: number
}

/** What took points back says so. */
export const kindBars: Bars = (totals): ChartRecord => ({
  kind: 'bars',
  items: totals.map(({ typeName, total }) => ({
    name: String(total).includes('-') ? `删除${textOf(typeName)}` : textOf(typeName),
    value: total,
  })),
  pairs: true,
})

/** One person's points, category by category, with the rules by which they are earned. */
export default defineComponent((props: Props) => {
  const vek = useVek()
  vek.window.renews = 'never'
  const { userId = '', userName, categoryData } = vek.params<PersonPointsParams>()
  const categoryId = categoryData?._id
  // A plain variable, so assigning it redraws nothing by itself. The render also reads
  // `categories.value`, and the list put in here is itself reactive.
  let all: CategoryPoints[] | undefined
  const categories = useList<ScoreCategory>(
    vek,
    'app/personnelIntegral/scoreCategoryList',
    categoryId ? { categoryId } : {},
    found => {
      // `kindBars` puts 删除 before the name of a kind whose total has a minus sign: a total of -5
      // keeps its value and only its name changes.
      const bars: Bars = (totals): ChartRecord => ({ ...kindBars(totals), barWidth: props.barWidth })
      all = usePointsByCategory(vek, userId, found, bars)
    },
  )
  // `userName` carries the name of the category here, not of the person.
  const openHistory = ({ name }: ScoreCategory) =>
    vek.open('historyrecords.html', { userId, userName: name } satisfies PointsHistoryParams)

  // The chart's place has four states: blank while waiting, a retry line once `again` is set, a
  // note for an empty list, and the chart. Asking again clears `again`, so the retry line goes at
  // once.
  const page = ({ category, points, place, totals, chart, again }: CategoryPoints) => (
    <>
      <button
        type="button"
        class="flex min-h-14 w-full items-center gap-2 bg-theme-soft px-4 py-2 text-left"
        onClick={() => openHistory(category)}
      >
        <Icon name="points" class="text-theme" />
        <span class="min-w-0 flex-1 font-medium">
          {category.name}：{points}
        </span>
        <span class="flex-none text-sm text-muted">排名：{place ?? '--'}</span>
        <Icon name="next" class="text-faint" />
      </button>
      <h2 class="px-4 pt-4 pb-2 font-medium">{category.name}获取规则</h2>
      <ul class="list-disc pr-4 pl-9 text-sm marker:text-theme">
        {category.scoreSetDetailList?.map(({ fieldname, describe }, at) => (
          <li key={at} class="py-1">
            {fieldname}：{describe}
          </li>
        ))}
      </ul>
      <div class="h-[350px] px-2 pt-4">
        {again && <RetryLine onTap={again} />}
        {totals && !totals.length && <Nothing text="此项积分类型暂无数据" />}
        {chart && !!totals?.length && <Chart class="h-full!" chart={chart} />}
      </div>
    </>
  )

  const pages = () => {
    if (!all?.length) return
    // Judged by the categories that were loaded, not by those left: if two of three drop out, the
    // last one still stands in a tab with its title.
    if (props.singleBare && categories.value?.length === 1) {
      return <div class="min-h-0 flex-1 overflow-y-auto">{page(all[0])}</div>
    }
    return (
      <TabPages
        pages={all.map(found => ({
          id: found.category._id,
          title: found.category.name,
          content: () => page(found),
        }))}
      />
    )
  }
  /** A person without a single standing is one that did not come. */
  const missing = () => !categories.value || (categories.value.length > 0 && !all?.length)
  // An empty list of categories gives a blank page, not a missing one. With two categories, the
  // page turns missing only when both standings have failed, since each stays in the list while
  // its answer is awaited.
  return () => (
    <Page title={userName} fixed missing={missing()}>
      {pages()}
    </Page>
  )
})
