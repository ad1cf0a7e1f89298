/*
 * Asks for the details of an introduction letter, saves them and reports back to the window that
 * opened it. `flag` picks the rows and checks from `letters`, and `flowId` says which node the
 * letter belongs to. The opener holds its decision back until the `toNames` event comes, so saving
 * here is what lets the transfer go on.
 */
import type { Check } from '../core/client/form_check'
import { formScreen } from '../core/kit/forms/form_screen'
import { form, type Row } from '../core/kit/forms/record_form'
import { isFax, isPhone, isWhole } from './form_checks'
import type { LetterParams } from './transfer_record'

const line = (field: string, label: string, unit?: string): Row => ({
  kind: 'text',
  field,
  label,
  hint: '请输入',
  required: true,
  unit,
})

const number = line('referNumber', '介绍信编号')
const days = line('vilDay', '有效期', '天')
/**
 * A check of two parts asks for a value; a third part tests its form. Where a field has both, the
 * plain one stands first.
 */
const numberGiven: Check = ['referNumber', '请输入介绍信编号']
const daysGiven: Check = ['vilDay', '请输入有效期']
const phoneGiven = (field: string): Check => [field, '请输入联系电话']

/** The committee that lets a member go says how it can be reached; those on the way only number their letters. */
const letters: Record<number, { rows: (string | Row)[][]; checks: Check[] }> = {
  1: {
    rows: [
      ['介绍信信息', number, days],
      [
        '党员原所在基层党委信息',
        line('partAdress', '党委地址'),
        line('partPhone', '联系电话'),
        line('partFax', '传真'),
        line('zipCode', '邮编'),
      ],
    ],
    checks: [
      numberGiven,
      ['referNumber', '请填写正确的介绍信编号', isWhole],
      daysGiven,
      ['vilDay', '请填写正确的有效期天数', isWhole],
      ['partAdress', '请输入党委地址'],
      phoneGiven('partPhone'),
      ['partPhone', '请输入正确联系电话', isPhone],
      ['partFax', '请输入传真'],
      ['partFax', '请输入正确的传真', isFax],
      ['zipCode', '请输入邮编'],
      ['zipCode', '请填写正确的邮编', isWhole],
    ],
  },
  2: { rows: [['介绍信信息', number, days]], checks: [numberGiven, daysGiven] },
  3: {
    rows: [['介绍信信息', number, days, line('partToPhone', '联系电话')]],
    checks: [numberGiven, daysGiven, phoneGiven('partToPhone')],
  },
}

export default formScreen({
  letter(vek) {
    const { flag, flowId: orgParId } = vek.params<LetterParams>()
    // A missing `flag` becomes NaN, matches no entry and gets the form of 3.
    const { rows, checks } = letters[Number(flag)] ?? letters[3]
    return form({
      title: '办理并开介绍信',
      rows,
      // Fires no event, so the decision in the opener stays unsent and its button leads here
      // again.
      cancel: vek => vek.closeMe(),
      actions: [
        {
          text: '确定',
          checks,
          save: 'organParty/upRefer',
          // Trimmed because the rules trim too: " 12 " passes `isWhole` and is sent as "12".
          fields: draft => ({
            orgParId,
            ...Object.fromEntries(Object.entries(draft).map(([field, text]) => [field, text.trim()])),
          }),
          done(vek) {
            vek.window.opener?.fire('toNames', { xinStatus: 1 })
            vek.closeMe()
            vek.toast('提交成功')
          },
        },
      ],
    })
  },
})
