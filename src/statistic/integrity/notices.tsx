/*
 * Shows a fixed empty state for notices; it requests no records and calls useIntegrityVek for the
 * theme alone.
 */
import { Empty } from 'vant'
import { defineComponent } from 'vue'
import { IntegrityPage, useIntegrityVek } from './integrity_page'

export default defineComponent(() => {
  useIntegrityVek()
  return () => (
    <IntegrityPage title="通知公告">
      <Empty description="暂无通知公告" />
    </IntegrityPage>
  )
})
