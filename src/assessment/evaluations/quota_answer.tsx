import { defineComponent } from 'vue'
import { recordOf, same, saysNone } from '../../core/client/records'
import { storedAddress } from '../../core/client/stored_files'
import { orNone } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Blocks } from '../../core/kit/details/blocks'
import { Page } from '../../core/kit/page/page'
import { useAnswer } from '../../core/kit/page/record'
import type { QuotaAnswer, QuotaParams } from './evaluation_record'
import quotaForms from './quota_forms'

/** How somebody answered one criterion, to be read. */
const Answer = defineComponent(() => {
  const vek = useVek()
  const { ruleid, zbid: quotaDetailId, mutualUserId } = vek.params<QuotaParams>()
  const read = (answer: unknown): Partial<QuotaAnswer> | undefined =>
    recordOf<QuotaAnswer>(answer) ?? (saysNone(answer) ? {} : undefined)
  const asked = { quotaDetailId, mutualUserId }
  const answer = useAnswer(vek, 'democratic/assessScore/queryQuotaScoreRecord', asked, read)
  const content = ({ score, ruleOptionName, content, images }: Partial<QuotaAnswer>) => (
    <Blocks
      blocks={[
        { title: '自评分', text: orNone(ruleid ? ruleOptionName : score) },
        { title: '自评说明', text: orNone(content) },
        { title: '图片', pictures: images?.map(id => storedAddress(id)), none: '暂无图片' },
      ]}
      onAct={act => act(vek, () => {})}
    />
  )
  return () => (
    <Page title="自评查看" missing={!answer.value}>
      {answer.value && content(answer.value)}
    </Page>
  )
})

/** One criterion, to be answered while there is time; after that it can only be read. */
export default defineComponent((props: { fills?: boolean }) => {
  const { types } = useVek().params<QuotaParams>()
  const Form = quotaForms
  return () => (props.fills && !same(types, 2) ? <Form form="answer" /> : <Answer />)
})
