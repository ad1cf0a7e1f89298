/*
 * Describes a form as data, in three groups of rows, and hands it to `formScreen`. Each row names
 * the draft field that it fills, and the submit action lists its checks, the question to confirm,
 * the endpoint and what follows a save. Field names tie these parts together, so renaming one in a
 * row means renaming it in the checks too. Where a field has two checks, the one for a missing
 * value stands before the one for its form.
 */
import { isIdentityNumber } from '../../core/client/form_check'
import { formScreen } from '../../core/kit/forms/form_screen'
import { type MomentBounds, momentText } from '../../core/kit/forms/moment_sheet'
import { form, type Row } from '../../core/kit/forms/record_form'
import { educations, workPosts } from '../../core/kit/pickers/person_options'
import { showChoice } from '../../platform/windows/dialogs'
import { isFax, isPhone, isWhole } from '../form_checks'
import { birthDay, genders, nationality } from './base_info_form'

/**
 * Builds a required row of text. Without a unit the hint names the label, so `line('name', '姓名')`
 * hints 请输入姓名; with one, as for the fee in 元/月, it is just 请输入.
 */
const line = (field: string, label: string, unit?: string): Row => ({
  kind: 'text',
  field,
  label,
  hint: unit ? '请输入' : `请输入${label}`,
  required: true,
  unit,
})
/**
 * Takes no unit, unlike `line`, so the hint names the label in every case.
 */
const area = (field: string, label: string): Row => ({
  kind: 'area',
  field,
  label,
  hint: `请输入${label}`,
  required: true,
})

/** An officer takes in somebody who comes from an organisation outside the system. */
const intake = form({
  title: '系统外转入信息填报',
  start: { gender: '0', valid: 1, orgType: 3, toBumenId: '' },
  answers: { yes: '是', no: '否' },
  link: { text: '填报历史', open: vek => vek.open('fillHistory.html') },
  rows: [
    [
      '基本信息',
      line('name', '姓名'),
      { kind: 'text', field: 'userID', label: '身份证号', hint: '请输入身份证号', required: true, long: true },
      line('phone', '登录手机号'),
      genders,
      birthDay,
      nationality,
      {
        kind: 'pick',
        field: 'education',
        label: '学历',
        hint: '请选择学历',
        required: true,
        options: educations,
      },
      {
        kind: 'pick',
        field: 'type',
        label: '人员类别',
        hint: '请选择人员类别',
        required: true,
        options: [
          ['3', '预备党员'],
          ['4', '正式党员'],
        ],
      },
      {
        kind: 'moment',
        field: 'partyMember.joinParty',
        label: '入党日期',
        hint: '请选择入党日期',
        precision: 'day',
        required: true,
        // Both bounds are whole days to suit the precision `day`; the month row further down gives
        // year and month only.
        bounds: (): MomentBounds => ({ earliest: '1821-01-01', likely: '2010-07-01' }),
      },
      {
        kind: 'choice',
        field: 'oneJob',
        label: '工作岗位',
        hint: '请选择工作岗位',
        required: true,
        async open(_, draft) {
          // When the dialog yields null or undefined, `??` keeps the post that the draft already
          // holds.
          draft.oneJob = (await showChoice('工作岗位', workPosts)) ?? draft.oneJob
        },
      },
      area('address', '家庭住址'),
    ],
    [
      '转接信息',
      line('bumenName', '原支部名称'),
      {
        kind: 'choice',
        field: 'toBumenName',
        label: '转入支部',
        hint: '请选择转入支部',
        required: true,
        // The list page answers with an id and a name, which `hears` renames to two draft fields.
        // Only the name has a row and a check; the id starts empty and is filled here alone, so
        // both must be set together.
        open: vek => vek.open('bumenListByCode.html', { actCode: 'InPartyOrganization' }),
        hears: { toNames: ({ id: toBumenId, name: toBumenName }) => ({ toBumenId, toBumenName }) },
      },
      line('payment', '党费金额', '元/月'),
      {
        kind: 'moment',
        field: 'paymentDateStr',
        label: '党费交至',
        hint: '请选择月份',
        required: true,
        precision: 'month',
        // Because this is a function, the likely month is worked out when the bounds are asked
        // for, not when the module loads.
        bounds: (): MomentBounds => ({ earliest: '1821-01', likely: momentText() }),
      },
      line('referNumber', '介绍信编号'),
      line('vilDay', '有效期', '天'),
    ],
    [
      '党员原所在基层党委信息',
      area('oldPartyName', '党委名称'),
      area('partAdress', '通讯地址'),
      line('partPhone', '联系电话'),
      line('partFax', '传真'),
      line('zipCode', '邮编'),
    ],
  ],
  actions: [
    {
      text: '提交',
      checks: [
        ['name', '请输入姓名'],
        ['userID', '请输入身份证号'],
        ['userID', '请输入正确的身份证号', isIdentityNumber],
        ['phone', '请输入手机号'],
        ['phone', '请输入正确的手机号', isPhone],
        ['birthday', '请选择出生日期'],
        ['volk', '请选择民族'],
        ['education', '请选择学历'],
        ['type', '请填写人员类别'],
        ['partyMember.joinParty', '请选择入党日期'],
        ['oneJob', '请填写工作岗位'],
        ['address', '请填写家庭住址'],
        ['bumenName', '请填写原支部名称'],
        ['toBumenName', '请填写转入支部名称'],
        ['payment', '请填写党费金额'],
        ['payment', '请填写正确的党费金额', isWhole],
        ['paymentDateStr', '请填写缴费到的日期'],
        ['referNumber', '请填写介绍信编号'],
        ['referNumber', '请填写正确的介绍信编号', isWhole],
        ['vilDay', '请填写有效期限'],
        ['vilDay', '请填写正确的有效期限天数', isWhole],
        ['oldPartyName', '请填写党委名称'],
        ['partAdress', '请填写通讯地址'],
        ['partPhone', '请填写联系电话'],
        ['partPhone', '请填写正确的联系电话', isPhone],
        ['partFax', '请填写传真'],
        ['partFax', '请填写正确的传真', isFax],
        ['zipCode', '请填写邮编'],
        ['zipCode', '请填写正确的邮编', isWhole],
      ],
      question: () => '提交后,转入信息将流转至转入支部,同时信息无法修改与删除,请确认无误后提交。是否确定提交？',
      save: 'organParty/upUserOrgan',
      bare: true,
      failed: '信息提交异常！',
      voice: 'alert',
      // Returns a trimmed copy and leaves the draft as it is: ' 张三 ' becomes '张三', while a number
      // such as `valid: 1` passes unchanged. Keys are kept too, so `partyMember.joinParty` remains
      // one dotted name.
      fields: draft =>
        Object.fromEntries(
          Object.entries(draft).map(([field, value]) => [field, typeof value === 'string' ? value.trim() : value]),
        ),
      done(vek) {
        vek.alert('信息提交成功！')
        vek.closeMe()
      },
    },
  ],
})

/**
 * The function hands out the same module-level definition each time, so nothing that belongs to a
 * single visit should be stored in it.
 */
export default formScreen({ intake: () => intake })
