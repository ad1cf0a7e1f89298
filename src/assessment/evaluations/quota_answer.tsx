/*
 * Shows how one criterion was answered, or hands over to the answering form. The default component
 * decides between the two from `fills` and the `types` parameter. `Answer` loads the record by
 * criterion and person, and where options exist it loads those too, so that the choice can be
 * looked at without being changed. Both parts read the same window parameters.
 */
import { defineComponent, shallowRef } from 'vue'
import { recordOrNone, same } from '../../core/client/records'
import { storedAddress } from '../../core/client/stored_files'
import { orNone } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Blocks } from '../../core/kit/details/blocks'
import { PickerSheet } from '../../core/kit/forms/picker_sheet'
import { Page } from '../../core/kit/page/page'
import { useAnswer, useList } from '../../core/kit/page/record'
import type { QuotaAnswer, QuotaParams, RuleOption } from './evaluation_record'
import quotaForms from './quota_forms'

/** How somebody answered one criterion, to be read; `offers` shows what there was to choose from. */
const Answer = defineComponent((props: { title: string; offers: boolean }) => {
  const vek = useVek()
  const { ruleid, zbid: quotaDetailId, mutualUserId } = vek.params<QuotaParams>()
  const asked = { quotaDetailId, mutualUserId }
  const answer = useAnswer(vek, 'democratic/assessScore/queryQuotaScoreRecord', asked, recordOrNone<QuotaAnswer>)
  // Options are asked for only where the caller offers them and the criterion has a `ruleid`.
  // Otherwise this stays undefined, which leaves out the sheet below and also the tap on the score
  // block.
  const options =
    props.offers && ruleid
      ? useList<RuleOption>(vek, 'democratic/ruleOptions/queryByRuleSettingId', { ruleSettingId: ruleid })
      : undefined
  const offered = shallowRef(false)
  const offer = () => {
    offered.value = true
  }
  const leave = () => {
    offered.value = false
  }
  // Confirming in the sheet saves nothing: it closes, and a message says that this can only be
  // read.
  function refuse(): void {
    leave()
    vek.toast('当前信息只能查看，无法编辑')
  }
  const content = ({ score, ruleOptionName, content, images }: Partial<QuotaAnswer>) => (
    <Blocks
      blocks={[
        { title: '自评分', lines: [orNone(ruleid ? ruleOptionName : score)], open: options && offer },
        { title: '自评说明', lines: [orNone(content)] },
        { title: '图片', pictures: images?.map(id => storedAddress(id)), none: '暂无图片' },
      ]}
      onAct={act => act(vek)}
    />
  )
  return () => (
    <Page title={props.title} missing={!answer.value}>
      {answer.value && content(answer.value)}
      {options && (
        <PickerSheet
          show={offered.value}
          title="选项"
          columns={[(options.value ?? []).map(({ _id, name }) => ({ text: name, value: _id }))]}
          values={[answer.value?.ruleOptionId ?? '']}
          onConfirm={refuse}
          onLeave={leave}
        />
      )}
    </Page>
  )
})

/** One criterion, to be answered while there is time; after that it can only be read. */
export default defineComponent((props: { fills?: boolean }) => {
  // With `fills` set and `types` 1 the form appears; with `types` 2 the same page shows the answer
  // for reading, without options to open.
  const { types } = useVek().params<QuotaParams>()
  const Form = quotaForms
  return () =>
    props.fills && !same(types, 2) ? (
      <Form form="answer" />
    ) : (
      <Answer title={props.fills ? '自评' : '自评查看'} offers={!props.fills} />
    )
})
