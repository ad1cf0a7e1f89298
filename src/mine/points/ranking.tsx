/*
 * Opens one of the named rankings as a page. A ranking that cannot be narrowed goes straight into
 * `RankList`; for the others the categories are loaded first, and `NarrowedRanking` adds a summary
 * line and a panel of choices. The panel writes to `chosen`, `narrowing` turns that into request
 * fields when the list loads, and the list's handle reports back which narrowing its rows have.
 */
import { Button, Popup } from 'vant'
import { defineComponent, reactive, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { Chips } from '../../core/kit/lists/chips'
import { Funnel } from '../../core/kit/lists/filter_button'
import { takesFocus } from '../../core/kit/page/foot_sheet'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import type { BranchPointsParams, ScoreCategory } from './points_record'
import { RankList, type RankListHandle } from './rank_list'
import { type AnyRanking, rankings } from './rankings'

/**
 * The code is the position in the list turned into text, from '0' for the first to '3' for the
 * last. Reordering the names would therefore change what is asked for.
 */
const frameworks = ['党组织', '工会组织', '团组织', '行政组织'].map((name, code) => [String(code), name] as const)

/** A ranking under a line that says what it is narrowed to. A choice counts from the next load on, whatever starts it. */
const NarrowedRanking = defineComponent((props: { ranking: AnyRanking; categories: ScoreCategory[] }) => {
  // Filled once the list is mounted, hence the optional calls on it.
  const list = shallowRef<RankListHandle>()
  const open = shallowRef(false)
  // Shared by the chips, the next request and the summary. It outlives the closing of the panel,
  // even without a confirmation.
  const chosen = reactive({ framework: '0', category: '' })
  // Worked out once in setup; this suffices because the page mounts this component after the
  // categories have arrived.
  const categories = [['', '全部'] as const, ...props.categories.map(({ _id, name }) => [_id, name] as const)]
  const nameOf = (choices: (readonly [string, string])[], value: string) => choices.find(([id]) => id === value)?.[1]

  // Read anew at each call. The category is looked up by id for its full record, and an empty
  // object stands for no particular one.
  const narrowing = () => ({
    fields: { frameworkType: chosen.framework, categoryId: chosen.category || undefined },
    category: props.categories.find(({ _id }) => _id === chosen.category) ?? {},
  })
  /** A choice that was left without confirming it is not yet that of the rows. */
  const named = () => {
    // While the panel is open the line follows the chips. Once it is closed the line tells what
    // the rows were loaded with, or the current choice as long as the list has nothing to report.
    // Say '2' is tapped over rows loaded with '0' and the panel is closed unconfirmed: the line
    // returns to '0', while `chosen` keeps '2' for the next load.
    const { frameworkType, categoryId = '' } = ((!open.value && list.value?.followed()) || narrowing()).fields
    return { framework: String(frameworkType), category: String(categoryId) }
  }
  // Changes no choice itself, since the chips have already written theirs; it closes the panel and
  // makes the list ask again with them.
  function confirm(): void {
    open.value = false
    list.value?.restart()
  }
  const toggle = () => {
    open.value = !open.value
  }

  // The funnel is marked as soon as one of the two values differs from the initial choice.
  const summary = ({ framework, category }: typeof chosen) => (
    <div class="flex flex-none items-center border-b border-line pl-4 text-sm">
      <p class="flex min-w-0 flex-1 flex-wrap gap-x-4">
        <span>组织类型：{nameOf(frameworks, framework)}</span>
        <span>积分类型：{nameOf(categories, category)}</span>
      </p>
      <Funnel active={!!category || framework !== '0'} onTap={toggle} />
    </div>
  )
  return () => (
    <>
      {summary(named())}
      {/* The panel covers the list, not the line above it. */}
      <div class="relative min-h-0 flex-1 [contain:layout_paint]">
        <RankList ref={list} ranking={props.ranking} narrowing={narrowing} />
        <Popup v-model:show={open.value} aria-label="筛选条件" {...takesFocus} position="top" closeOnPopstate={false}>
          <div class="grid gap-3 p-4">
            <h2 class="text-sm text-muted">组织类型</h2>
            <Chips
              lines
              choices={frameworks}
              chosen={chosen.framework}
              onChoose={code => {
                chosen.framework = code
              }}
            />
            <h2 class="text-sm text-muted">积分类型</h2>
            <Chips
              lines
              choices={categories}
              chosen={chosen.category}
              onChoose={id => {
                chosen.category = id
              }}
            />
            <Button type="primary" block onClick={confirm}>
              确定
            </Button>
          </div>
        </Popup>
      </div>
    </>
  )
})

export default defineComponent((props: { ranking: keyof typeof rankings }) => {
  const vek = useVek()
  const ranking: AnyRanking = rankings[props.ranking]
  // A ranking without a title of its own takes the name of the branch from the window's
  // parameters.
  const title = ranking.title ?? vek.params<BranchPointsParams>().bumenName
  // Returning here keeps the request for categories below from being made where nothing can be
  // narrowed.
  if (!ranking.narrowed)
    return () => (
      <Page title={title} fixed>
        <RankList ranking={ranking} />
      </Page>
    )
  const categories = useList<ScoreCategory>(vek, 'app/personnelIntegral/scoreCategoryList')
  // The list waits for the categories, so its first request is made when the choices are already
  // there.
  return () => (
    <Page title={title} fixed missing={!categories.value}>
      {categories.value && <NarrowedRanking ranking={ranking} categories={categories.value} />}
    </Page>
  )
})
