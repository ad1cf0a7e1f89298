/*
 * Two transfer forms and the dues screens are driven here as a user drives them, by labels and
 * taps in the opened app. Requests are recorded from just before a form is submitted, so the
 * expected list shows the whole of what that submit sends. Answers for the endpoints under test
 * are set beforehand, which lets a form finish without the demo really moving anybody. The dues
 * test works the other way round: it feeds in records and reads the texts they turn into.
 */
import { expect, test, vi } from 'vitest'
import { momentText } from '../../src/core/kit/forms/moment_sheet'
import { take, type } from '../form_filling'
import { account, answering, askAs, openApp, openScreen, see, tap, watchRequests } from '../phone'

const folder = 'gaiban/manage/connectionTransfer'
const officer = '13800000003'

test('an officer takes in somebody from outside with all that was filled in', async () => {
  const demo = await openApp({ phone: officer })
  const form = openScreen(`${folder}/OutofSystem`)
  const branch = '办公室党支部'
  // The label is what the typing helper looks a field up by. The name carries a space on either
  // side on purpose: the request further down must hold it trimmed, as 高远.
  const texts = {
    姓名: ' 高远 ',
    身份证号: '420102199801010012',
    登录手机号: '13712345678',
    家庭住址: '江岸区沿江大道1号',
    原支部名称: '宜昌市第三党支部',
    党费金额: '30',
    介绍信编号: '2026001',
    有效期: '90',
    党委名称: '宜昌市西陵区委',
    通讯地址: '宜昌市西陵区',
    联系电话: '13800138000',
    传真: '027-82345678',
    邮编: '430014',
  }
  for (const [label, text] of Object.entries(texts)) await type(label, text)
  await tap('女')
  // No choice is named here, so whatever the picker opens on is accepted. The expected request
  // shows what that is: 1990-01-01 for the birthday and 2010-07-01 for the day of joining.
  await take('出生日期')
  await take('民族', '回族')
  await take('学历', '硕士研究生')
  await take('人员类别', '正式党员')
  await take('入党日期')
  await tap('工作岗位')
  await tap('公务员')
  await tap('转入支部')
  for (const name of ['中共江岸集团委员会', '机关党总支', branch]) await tap(name)
  await take('党费交至')

  // The answer and the recording have to be in place before the first submit. Declining with 否
  // must send nothing: a request slipping out there would make a second entry in the list compared
  // below.
  answering(demo, 'organParty/upUserOrgan', {})
  const asked = watchRequests(demo)
  await tap('提交')
  await tap('否')
  await tap('提交')
  await tap('是')
  await see('信息提交成功！')
  expect(form.closed).toBe(true)
  // Choices travel as codes, not as the words tapped: 女 becomes gender 1 and 正式党员 becomes type 4.
  // The branch goes out as both its id and its name, and the fee month is the current one because
  // its picker was accepted untouched.
  expect(asked).toEqual([
    [
      'organParty/upUserOrgan',
      {
        name: '高远',
        userID: '420102199801010012',
        phone: '13712345678',
        gender: '1',
        birthday: '1990-01-01',
        volk: '回族',
        education: '硕士研究生',
        type: '4',
        'partyMember.joinParty': '2010-07-01',
        oneJob: '公务员',
        address: '江岸区沿江大道1号',
        bumenName: '宜昌市第三党支部',
        toBumenId: demo.tenant.branches.find(({ name }) => name === branch)!._id,
        toBumenName: branch,
        payment: '30',
        paymentDateStr: momentText(undefined, 'month'),
        referNumber: '2026001',
        vilDay: '90',
        oldPartyName: '宜昌市西陵区委',
        partAdress: '宜昌市西陵区',
        partPhone: '13800138000',
        partFax: '027-82345678',
        zipCode: '430014',
        valid: '1',
        orgType: '3',
      },
    ],
  ])
})

test('who corrects one fact sends all others as they were', async () => {
  const demo = await openApp({ phone: officer })
  // Read before the form opens, because these values are the yardstick for the fields nobody
  // touches. The form sends gender as text, hence the String around it in the comparison.
  const { _id, gender, volk, userID, birthday } = account(demo, officer)
  const form = openScreen(`${folder}/changeBaseInfo`)
  await type('姓名', '李新')
  answering(demo, 'user/changParty', {})
  const asked = watchRequests(demo)
  await tap('提交')
  await see('信息提交成功！')
  expect(form.closed).toBe(true)
  expect(asked).toEqual([
    ['user/changParty', { userId: _id, name: '李新', gender: String(gender), volk, userID, birthday, type: '4' }],
  ])

  // Whoever looks at the posts finds the own one among them.
  for (const phone of [officer, '13800000002', '13800000004']) {
    const { postId, postName } = await askAs(demo, phone, 'user/mine')
    expect(await askAs(demo, phone, 'user/posts')).toContainEqual({ _id: String(postId), name: postName })
  }
})

test('union dues tell who has paid, and what a branch has paid in all', async () => {
  const demo = await openApp({ phone: officer })
  // The month decides the half-year shown: 01 gives 上半年 and 07 gives 下半年. The unpaid record has
  // neither an amount nor a date, and both must appear as two dashes instead of an empty cell.
  const dues = [
    { monthtime: '2026-01', payable: 30, paid: 30, paymenttime: '2026-02-15', status: 1 },
    { monthtime: '2026-07', payable: 30, status: 0 },
  ]
  answering(demo, 'memberfeerecord/querya', { success: true, data: dues })
  // The second union has no totals at all, so its line has to fall back to 0 for both sums.
  answering(demo, 'memberfeerecord/twoqueryByListBumens', {
    success: true,
    data: [
      { bumenId: '1', bumenName: '一工会', totalPayable: 60, totalPaid: 30 },
      { bumenId: '2', bumenName: '二工会' },
    ],
  })
  openScreen('dy/manage/membership/party_pay')
  await see('已收缴')
  const cells = [...document.querySelectorAll('tbody tr')].map(row => [...row.children].map(cell => cell.textContent))
  expect(cells).toEqual([
    ['上半年', '30', '30', '2026-02-15', '已收缴', '缴纳凭证'],
    ['下半年', '30', '--', '--', '收缴会费', '缴纳凭证'],
  ])
  openScreen('dy/manage/membership/partyPayMange')
  await see('应缴总数：60 实缴总数：30')
  await see('应缴总数：0 实缴总数：0')

  // The app has been open since last year.
  const next = new Date().getFullYear() + 1
  // Replacing Date.now leaves a bare new Date() on the real clock, so the screen must take its
  // year from Date.now at the time it opens. The text has no time zone and is parsed as local
  // time, which keeps 2 January in the intended year everywhere.
  vi.spyOn(Date, 'now').mockReturnValue(Date.parse(`${next}-01-02T09:00`))
  openScreen('dy/manage/membership/party_pay')
  await see(`${next}年`)
})
