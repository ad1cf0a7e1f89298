/*
 * Shows fixed text about the rates: a leading sentence, then one paragraph for each entry of a
 * constant list.
 */
import { Page } from '../../core/kit/page/page'

/**
 * Each text is also the key of its paragraph, so no two entries may be alike.
 */
const standards = [
  '在职党员每月以税后收入为基数缴纳党费：3000元以下（含3000元）者，缴纳0.5%；3000元以上至5000元（含5000元）者，缴纳1%；5000元以上至10000元（含10000元）者，缴纳1.5%；10000元以上者，缴纳2%。',
  '离退休党员每月以实际领取的离退休费或养老金为基数缴纳党费：5000元以下（含5000元）者，缴纳0.5%；5000元以上者，缴纳1%。',
  '农民党员每月缴纳党费0.2元至1元；学生党员、下岗失业的党员、依靠抚恤或救济生活的党员、领取当地最低生活保障金的党员，每月缴纳党费0.2元。',
]

/** How much members pay. */
export default function FeeStandard() {
  return (
    <Page title="缴纳说明">
      <article class="grid gap-4 px-4 py-5 leading-relaxed">
        <p class="font-medium">按期足额缴纳党费，是共产党员应尽的义务。</p>
        {standards.map(text => (
          <p key={text}>{text}</p>
        ))}
      </article>
    </Page>
  )
}
