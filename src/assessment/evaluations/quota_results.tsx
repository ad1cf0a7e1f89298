/*
 * Shows the results of an evaluation for one person, criterion by criterion, for reading only. The
 * criteria come from the same tree as on the answering page, but from a request that brings totals
 * or counts with them. With a `ruleid` each criterion has a button that opens a sheet with the
 * count for each option; without one its total score stands in the row. Opening a criterion leads
 * to the page with that person's answer.
 */
import { defineComponent, shallowReactive } from 'vue'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { FootSheet } from '../../core/kit/page/foot_sheet'
import { Page } from '../../core/kit/page/page'
import { Nothing } from '../../core/kit/page/section'
import { firstLetters } from '../assessment_record'
import { RuleBlocks, type RuleLook } from '../rules/rule_blocks'
import type { Quota, QuotaClass, QuotaParams, QuotasParams } from './evaluation_record'
import { classHeading } from './quota_page'
import { useQuotas } from './quota_tree'

/** What came out for somebody, criterion by criterion. */
export default defineComponent(() => {
  const vek = useVek()
  const params = vek.params<QuotasParams>()
  const { baseId = '', title, peoplename, peopleid = '', ruleid } = params
  const quotas = useQuotas(vek, params, quotaClassifyId => [
    'democratic/result/queryQuotaAndResult',
    { quotaClassifyId, mutualUserId: peopleid },
  ])
  // The sheet's content is drawn from `quota`, which stays set after closing, so the counts do not
  // vanish while the sheet goes away.
  const sheet = shallowReactive({ quota: undefined as Quota | undefined, show: false })
  const counts = (quota: Quota) => (
    <button type="button" class="min-h-11 text-theme" onClick={() => Object.assign(sheet, { quota, show: true })}>
      点击查看
    </button>
  )
  // `ruleid` changes both the head and the value of the last column, and the two have to match.
  const look: RuleLook<QuotaClass, Quota> = {
    heading: classHeading,
    text: ({ detail }) => detail,
    order: ({ sort }) => sort,
    head: ruleid ? '选项' : '评分',
    value: ruleid ? counts : ({ totalScore }) => <span>{textOf(totalScore)}</span>,
    way: () => '查看',
    // Both `types` and `seeTypes` are fixed at 2, so the next page takes this as an existing
    // answer to be read.
    onOpen: ({ _id: zbid }, { record }) =>
      vek.open('score.html', {
        democraticBasicId: baseId,
        quotaClassifyId: record._id,
        mutualUserId: peopleid,
        zbid,
        myid: '',
        types: 2,
        seeTypes: 2,
        ruleid: ruleid || undefined,
      } satisfies QuotaParams),
  }
  const leave = () => {
    sheet.show = false
  }
  // `resultMap` holds counts by option id. With options a and b and a map of `{ a: 3 }`, the sheet
  // shows 3 for a and 0 for b. A criterion without a map gets a notice instead of a row of zeros.
  const optionCounts = () => {
    const counted = sheet.quota?.resultMap
    if (!counted) return <Nothing text="暂无结果" />
    return quotas.options.map(({ _id, name }) => (
      <li key={_id} class="py-3">
        {name} :{textOf(counted[_id]) || 0}
      </li>
    ))
  }
  return () => (
    <Page title="详情" missing={!quotas.ready()}>
      <header class="px-4 py-3">
        <h2 class="text-lg font-medium">{firstLetters(title, 12)}</h2>
        <p class="text-muted">考核对象：{peoplename}</p>
      </header>
      {quotas.tree && <RuleBlocks tree={quotas.tree} look={look} empty="暂无评分细则" />}
      <FootSheet label="评价结果" show={sheet.show} onLeave={leave}>
        <ul class="py-4 text-center">{optionCounts()}</ul>
      </FootSheet>
    </Page>
  )
})
