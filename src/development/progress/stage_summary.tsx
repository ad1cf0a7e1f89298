import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { finish } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { StagePanels } from '../case_file/stage_panels'
import { type StageCode, stages } from '../development_record'
import { stepRow } from './own_progress'
import { ownSteps, type SummaryParams, summaries } from './own_steps'

/** What somebody handed in at a stage that lies behind them, as the progress screen knew it. */
export default defineComponent((props: { stage: StageCode }) => {
  const vek = useVek()
  const { code, name } = stages.find(({ code }) => code === props.stage)!
  const record = summaries[code]!.read(vek.params<SummaryParams>())
  const steps = ownSteps[code]!(record, true, 'multitermData')
  // Something has been handed in after all: the progress screen tells it.
  if (code === 3) vek.window.offer({ handedIn: () => finish()(vek) })
  const rows = steps.map(step => stepRow(vek, step))
  return () => (
    <Page title="我的入党历程">
      <StagePanels panels={[{ title: name, state: 'passed', rows }]} />
    </Page>
  )
})
