/*
 * Shows one term of a record for reading, with a button that closes the window. It needs the
 * record alone, not the rules, because the term is found in the record's map by rule id.
 */
import { Button } from 'vant'
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { type CheckRecord, rowsIf, scoresSelf, type TermParams } from './check_record'
import { TermContent } from './term_content'
import { useCheckRecord } from './use_check'

/** A term that can no longer be changed. */
export default defineComponent(() => {
  const vek = useVek()
  const { ruleId = '' } = vek.params<TermParams>()
  const record = useCheckRecord(vek)
  const content = ({ partyCheck, fill, check, checkTermMap }: CheckRecord) => {
    const term = checkTermMap?.[ruleId]
    // Each score waits for its stage: the self score needs fill to be 1 and a check with
    // self-scoring, the given mark needs check to be 1.
    const scores = [
      ...rowsIf(scoresSelf(partyCheck) && same(fill, 1), ['自查分', term?.selfScore]),
      ...rowsIf(same(check, 1), ['考评分', term?.evalScore]),
    ]
    return <TermContent term={term} scores={scores} />
  }
  const foot = () => (
    <Button block type="primary" onClick={vek.closeMe}>
      返回
    </Button>
  )
  return () => (
    <Page title={record.value?.partyCheck.title} ground missing={!record.value} v-slots={{ foot }}>
      {record.value && content(record.value)}
    </Page>
  )
})
