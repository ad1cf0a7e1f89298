/*
 * Shows the published results of one evaluation beneath a notice with its period and contact, and
 * leads to an appeal. Two separate requests feed the cards: the classes give the column names and
 * the ids by which each result's detailScoreMap is read. The title button first asks for the
 * user's rights, and the answer decides between the form and the menu.
 */
import { defineComponent } from 'vue'
import { recordOf, same } from '../../core/client/records'
import { cutText, orNone, textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { TitleButton } from '../../core/kit/page/title_button'
import { showAlert } from '../../platform/windows/dialogs'
import { ValueStrip } from '../evaluations/value_strip'
import type { AppealsParams, PublicationParams, PublishedResult } from './appeal_record'

/** Such as 2019年12月20日-01月05日, from texts that begin with the date. */
export function publicPeriod(from = '', to = ''): string {
  // Cuts by position, so the year must fill the first four places, with month and day at 5 and 8:
  // "2019-12-20" gives 2019, 12 and 20. A missing text leaves out the numbers but keeps the
  // characters around them.
  const [year, month, day] = [from.slice(0, 4), from.slice(5, 7), from.slice(8, 10)]
  return `${year}年${month}月${day}日-${to.slice(5, 7)}月${to.slice(8, 10)}日`
}

/** The published results of an evaluation, and the way to an appeal. */
export default defineComponent(() => {
  const vek = useVek()
  const params = vek.params<PublicationParams>()
  const { ids: assessStatisticsId = '', title, functionCategoryId } = params
  // While there are no classes, a card has just its rank, final score and result.
  const classes = usePages<{ _id: string; name: string }>(
    vek,
    'assessStatisticsClass/queryClass',
    () => ({ assessStatisticsId }),
    { once: true },
  )
  const results = usePages<PublishedResult>(vek, 'assessStatistics/getResultScore', () => ({
    size: 10,
    assessStatisticsId,
  }))

  // Results carry no id, so the place in the list joins the name in the key, as two may share a
  // name. The classes are copied before they are reversed, because reverse() works in place and
  // would turn the shared items around at each render.
  const card = (found: PublishedResult, at: number) => {
    const { objectName, organizationName, rank, detailScoreMap, score, result } = found
    const whole = textOf(result)
    // Spreading counts whole code points. A result of four or more is cut in the strip, so its
    // cell becomes tappable and shows the full text; one of three or fewer gets no handler.
    const isLong = [...whole].length > 3
    const tellAll = () => showAlert(whole, '考核结果', '确定')
    // The class that was named last stands first.
    const scores = [...classes.items].reverse().map(({ _id, name }) => [name, orNone(detailScoreMap?.[_id])] as const)
    return (
      <article key={`${at}${objectName}`} class="mx-3 mt-3 overflow-hidden rounded-xl bg-white">
        <header class="flex flex-wrap items-baseline gap-x-3 px-4 py-3">
          <h2 class="font-medium">{objectName}</h2>
          <span class="text-sm text-muted">{cutText(organizationName, 9)}</span>
          {scores.length > 1 && <span class="ml-auto text-xs text-faint">左右滑动查看更多</span>}
        </header>
        <ValueStrip
          columns={[
            ['排名', rank],
            ...scores,
            ['最终得分', Number(score) ? score : ' '],
            ['考核结果', cutText(orNone(result), 3), isLong ? tellAll : undefined],
          ]}
        />
      </article>
    )
  }
  // Asks anew at each tap, and opens nothing if the answer holds no record. The value of accept
  // alone decides: 0 leads straight to the form, anything else to the menu, which needs both
  // rights to choose its links.
  function appeal(): void {
    vek.ajax('demo/partyCheckAppeal/rightControl', { functionCategoryId }, answer => {
      const rights = recordOf<Pick<AppealsParams, 'accept' | 'examine'>>(answer)
      if (!rights) return
      const { accept, examine } = rights
      const about: AppealsParams = { assessStatisticsId, names: title, functionCategoryId }
      if (same(accept, 0)) vek.open('appealForm', 'appeal', { ...about })
      else vek.open('appeal.html', { ...about, accept, examine })
    })
  }
  const actions = () => <TitleButton text="申诉" onTap={appeal} />
  return () => (
    <Page title="结果" ground v-slots={{ actions }}>
      <section class="bg-white px-4 py-4 leading-relaxed">
        <p class="indent-[2em]">
          现将经公司党委会审定的{title}结果进行公示，公示时间为{publicPeriod(params.startTime, params.endTime)}
          。公示期内可通过电话、内网邮件、党建App等方式直接反映意见和建议。
        </p>
        <p class="pt-3">联系人：{params.contactName}</p>
        <p>手机号：{params.contactPhone}</p>
      </section>
      <PagedList pages={results} row={card} empty="暂无结果" />
      <div class="h-3" />
    </Page>
  )
})
