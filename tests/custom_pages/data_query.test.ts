/*
 * Tests the search by typed conditions: which control a condition gets, what the filter sends, how
 * people and organisations are picked, and how values are shown in lists and records. Some tests
 * call the functions behind the form directly, with tables of cases; the others open the screens
 * on the demo server and compare the recorded requests. A search has two steps, first the
 * definition of its fields and conditions and then the query for records, and the failures of both
 * are tested apart. Workflow data goes through the same steps with endpoints of its own.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { conditionRows, sentFields } from '../../src/core/kit/typed_fields/conditions'
import { plainValue } from '../../src/core/kit/typed_fields/typed_value'
import { pressBack } from '../../src/platform/windows/back_key'
import { createWindow, topWindow } from '../../src/platform/windows/windows'
import { answered, answering, find, gone, onScreen, openApp, see, tap, until, watchRequests } from '../phone'
import { box, canConfirm, pick, tick } from '../picker_form'

/**
 * Found by the whole text of the field. What is typed into an input is not part of textContent, so
 * a filled field is still found by its label.
 */
const input = (label: string) =>
  [...document.querySelectorAll('.van-field')].find(({ textContent }) => textContent === label)!.querySelector('input')!

const openQuery = () =>
  createWindow('/dy/theme/search/searchlist', { params: { pageId: '9001', pageTitle: '人员查询' } }).show()

test('each kind of condition has its control for the types of field that it suits, and no other', () => {
  // Each string grows by one character per type of field, so the position of a letter is the
  // number of the type.
  const kinds = { precise: '', include: '', number: '', exists: '', scope: '' }
  const letters = { text: 't', digits: 'n', options: 'o', person: 'p', organisation: 'b', range: 'r', days: 'd' }
  for (const kind of Object.keys(kinds) as (keyof typeof kinds)[]) {
    for (let fileType = 0; fileType < 16; fileType++) {
      // A condition that does not suit its type gives no row at all, which is written as a dash.
      // For scope, type 0 gives a dash, 1 a range of numbers and 4 a range of days.
      const [row] = conditionRows([
        { fileConditionType: kind, fileType: String(fileType), conditionName: 'x', conditionDisplayName: 'X' },
      ])
      kinds[kind] += row ? letters[row.control] : '-'
    }
  }
  // From text over numbers, date, choices, rating, files and people to the drop-down; 15 is no type.
  expect(kinds).toEqual({
    precise: 'tnnn-o--n----oo-',
    include: 't-----ot---pb---',
    number: 'n-----n--nnnn---',
    exists: 'ooooooooooooo-o-',
    scope: '-rrrd---rrr-----',
  })
})

test('what ranges send, filled in or not', () => {
  const condition = (conditionName: string, fileType: number) => ({
    conditionName,
    fileType,
    fileConditionType: 'scope',
    conditionDisplayName: '',
  })
  // The range over a text has no control, so only two rows come back and nothing is sent for it
  // below.
  const rows = conditionRows([condition('text', 0), condition('age', 1), condition('day', 4)])
  // The two kinds of range differ when nothing is filled in: numbers still send a bare ~, days an
  // empty string. Days also have spaces around the sign. An end left open stays empty, as in 3~
  // for three and above.
  const cases: [from: string, to: string, age: string, day: string][] = [
    ['', '', '~', ''],
    ['3', '', '3~', '3 ~ '],
    ['', '9', '~9', ' ~ 9'],
    ['3', '9', '3~9', '3 ~ 9'],
  ]
  for (const [from, to, age, day] of cases) {
    for (const row of rows) Object.assign(row, { from, to })
    expect(sentFields(rows)).toEqual({ age, day })
  }
})

test('records are found by what the filter says, until it is reset', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const asked = watchRequests(demo)
  // Keeps only the queries for records, in the order they were sent; the number of them shows
  // which taps start a search.
  const found = () => asked.filter(([name]) => name === 'customQuery/customQueryData').map(([, fields]) => fields)
  openQuery()
  await see('人员查询')
  await until(() => expect(found()).toHaveLength(1))
  // The query without any filter is kept whole, as the later ones are compared with it.
  const untouched = found()[0]
  // Conditions that are not filled in are sent as well, with their empty values, and no size is
  // sent with the page.
  expect(untouched).toMatchObject({ customQueryId: '9001', page: '1', 'precise:xingBie': '', 'scope:nianLing': '~' })
  expect(untouched).toMatchObject({ 'scope:ruDangRiQi': '', 'include:jieShaoRen': '' })
  expect('size' in untouched).toBe(false)

  await tap('筛选')
  await see('重置')
  await userEvent.fill(input('姓名'), '刘晓梅')
  await tap('女')
  await userEvent.fill(input('年龄，最小'), '20')
  await tap('请选择')
  await onScreen('dy/theme/search/generalBranch')
  // The selId differs from one opening to the next, so only its being a string can be checked; the
  // rest is compared exactly.
  const { selId, ...scope } = topWindow()!.params
  expect([scope, selId]).toEqual([
    { peoplesectionid: '', sectionname: '', types: 1, userScope: ['2002', '2007'] },
    expect.any(String),
  ])
  // While the tree is on its way, back would end that wait.
  await answered()
  pressBack()
  // The list behind the filter is brought up to date; what stands in the filter does not count yet.
  await until(() => expect(found()).toEqual([untouched, untouched]))
  await tap('确定')
  await gone('重置')
  await see('刘晓梅')
  // Only now do the filter's values arrive in a query. The age has a lower end alone and is sent
  // as 20~.
  expect(found()[2]).toMatchObject({ 'include:xingMing': '刘晓梅', 'precise:xingBie': '女', 'scope:nianLing': '20~' })

  await tap('筛选')
  // Confirming without a choice takes the day the picker opens with, and this day then limits the
  // picker for the end.
  await tap('开始时间')
  await tap('确认')
  await tap('结束时间')
  // No day before the first one can be chosen.
  const year = new Date().getFullYear()
  await see(`${year}年`)
  expect(find(`${year - 1}年`)).toBeUndefined()
  await tap('取消')
  await tap('重置')
  // Resetting clears the form but asks for nothing. The fourth query comes with the confirmation
  // and equals the very first.
  expect(found()).toHaveLength(3)
  await tap('确定')
  await until(() => expect(found()).toHaveLength(4))
  expect(found()[3]).toEqual(untouched)
})

test('a person and an organisation are chosen for the field that asked', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const asked = watchRequests(demo)
  openQuery()
  await tap('筛选')
  // Found by the beginning of its text, since the choice that was made follows the label.
  const field = (label: string) =>
    [...document.querySelectorAll('fieldset')].find(({ textContent }) => textContent!.startsWith(label))!
  await see('所在组织')
  // Clicked within its own field because the button of the other field bears the same text.
  field('所在组织').querySelector('button')!.click()
  await tap('展开中共江岸集团委员会')
  await tap('科技党总支')
  await tap('确认')
  await onScreen('dy/theme/search/searchlist')
  await until(() => expect(field('所在组织').textContent).toBe('所在组织科技党总支'))
  // The other field that opens a picker must not take over the answer meant for this one.
  expect(field('入党介绍人').textContent).toBe('入党介绍人请选择')
  await tap('确定')
  await until(() => expect(asked.at(-1)![1]).toMatchObject({ 'include:zuZhi': '2022', 'include:jieShaoRen': '' }))
})

test('the picker keeps a choice until another is made or it is removed', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const path = 'dy/theme/search/generalBranch'
  // The tree is a table from the id of a parent to its children, with 0 for the top level.
  const node = (id: string, rest = {}) => ({ id, name: `组织${id}`, ...rest })
  const tree = {
    0: [
      node('1'),
      node('2', { chkDisabled: true, bumenTypeId: 2 }),
      node('3', { chkDisabled: true, bumenTypeId: '4' }),
    ],
    1: [node('11')],
    11: [node('111')],
  }
  answering(demo, 'zTreeData/getUserOrOrganizationTreeByUserScope', { success: true, data: { tree } })

  const deep = pick(path, { selId: 'k' })
  await see('选择支部')
  // Both are marked chkDisabled, yet only the one with bumenTypeId 2 is really closed; the one
  // with '4' can be chosen.
  expect([(await box('组织2')).disabled, (await box('组织3')).disabled]).toEqual([true, false])
  await tap('展开组织1')
  await tap('展开组织11')
  await tick('组织111')
  // Ticked twice on purpose: the second time does not take the choice back.
  await tick('组织111')
  await see('移除组织111')
  // Two steps up, from the children of 11 to those of 1 and from there to the top. The choice made
  // below has to survive both.
  pressBack()
  pressBack()
  await see('选择支部')
  await tap('确认')
  await deep.returned('toBumen', { sectionname: '组织111', peoplesectionid: '111', selId: 'k' })

  const held = { sectionname: '组织3', peoplesectionid: '3', selId: 'k' }
  const { returned } = pick(path, held)
  await see('移除组织3')
  // Opened with a choice already made, the picker shows that choice and not the tree.
  expect(find('展开组织1')).toBeUndefined()
  await tap('确认')
  await returned('toBumen', held)

  pick(path, held)
  // Removing the choice brings the tree back, with nothing ticked and nothing to confirm.
  await tap('移除组织3')
  await see('展开组织1')
  expect([await canConfirm(), (await box('组织3')).checked]).toEqual([false, false])
})

test('a row says in words what files and pictures a record has', () => {
  const files = [
    { name: '证书.pdf', url: 'a' },
    { name: '名单.xls', url: 'b' },
  ]
  // Files are listed by name, pictures only counted, and a text in place of a list of files is
  // shown as it is. Markup is removed. A 0 in a field without a type counts as nothing.
  const cases: [fileType: number | undefined, value: unknown, shown: string][] = [
    [9, files, '证书.pdf、名单.xls'],
    [9, [], ''],
    [9, '旧的文本', '旧的文本'],
    [10, files, '2张图片'],
    [6, ['写作', '摄影'], '写作,摄影'],
    [11, '<b>某人</b>', '某人'],
    [undefined, 0, ''],
    [1, 7, '7'],
  ]
  for (const [fileType, value, shown] of cases) {
    expect(plainValue({ fileName: 'x', fileDisplayName: 'X', fileType }, { x: value })).toBe(shown)
  }
})

test('a record shows each field by its type, and says where there is nothing', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const address = 'https://example.com/a.png'
  // The fourth entry is an element that the field must contain. Type 0 shows tags as text, while 7
  // and 11 draw them, and a script is left out together with its content. A number of 0 and a
  // false switch count as nothing.
  const cases: [fileType: number, value: unknown, shown: string, markup?: string][] = [
    [0, '<b>文本</b>', '<b>文本</b>'],
    [1, 0, '暂无'],
    [7, '<b>多行</b><script>1</script>', '多行', 'b'],
    [11, '<i>人员</i>', '人员', 'i'],
    [12, '', '暂无'],
    [9, [{ name: '证书.pdf', url: address }], '证书.pdf', 'button'],
    [9, [], '暂无'],
    [10, [{ url: address }, { url: `${address}?2` }], '', 'img'],
    [10, null, '暂无'],
    [13, false, '暂无'],
  ]
  const models = cases.map(([fileType], at) => ({ fileName: `f${at}`, fileDisplayName: `字段${at}`, fileType }))
  const data = Object.fromEntries(cases.map(([, value], at) => [`f${at}`, value]))
  answering(demo, 'customQuery/customQueryDataById', { success: true, data })
  createWindow('/dy/theme/search/datadetail', {
    params: { ids: '1', customQueryId: '9001', tTitle: '一条', models },
  }).show()
  await see('一条')
  await see('多行')
  // Covered windows are inert, so this takes the fields of the window on top.
  const fields = [...document.querySelectorAll('section:not([inert]) dd')]
  expect(fields.map(({ textContent }) => textContent)).toEqual(cases.map(([, , shown]) => shown))
  // A case without markup passes by itself; for the others the element has to be found.
  expect(fields.map((field, at) => !cases[at][3] || !!field.querySelector(cases[at][3]!))).not.toContain(false)
  expect(find('字段0：')).toBeDefined()
  // The pictures of a field are turned over together.
  document.querySelectorAll<HTMLElement>('section:not([inert]) dd img')[1].click()
  await see('2 / 2')
})

test('without a definition there is nothing to search; it and a failed search can be tried again', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const asked = watchRequests(demo)
  demo.fail('customQuery/getAPPShowFieldAndCondition', 'refuse')
  openQuery()
  await tap('确认')
  // Without the definition it is not known what to ask for, so no query may have gone out.
  expect(asked.some(([name]) => name === 'customQuery/customQueryData')).toBe(false)

  demo.fail('customQuery/getAPPShowFieldAndCondition', null)
  // The definition succeeds on the next try and the query fails instead, so the second retry
  // starts from a known definition.
  demo.fail('customQuery/customQueryData', 'break')
  await tap('重新加载')
  await tap('确认')
  demo.fail('customQuery/customQueryData', null)
  await tap('重新加载')
  await see(demo.tenant.people.find(({ type }) => type === 4)!.name)
})

test('the instances of a workflow are found and shown by its own endpoints, a nought as a value', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const fields = [
    { fileName: 'amount', fileDisplayName: '数量' },
    { fileName: 'purpose', fileDisplayName: '用途' },
    { fileName: 'other', fileDisplayName: '其他' },
  ]
  // Only the details have types. The fields of the list come without one, so the same values are
  // shown there by the rules for untyped fields.
  const details = fields.map((field, at) => ({ ...field, fileType: [1, 7, 0][at] }))
  const definition = { conditionManageList: null, appFieldManageList: fields, appDetailsFieldManageList: details }
  // There is no value for the third field, and the 0 must still appear as a number.
  const record = { _id: '7', title: '采购书架', amount: 0, purpose: '<b>放书</b>' }
  answering(demo, 'workflow/getAppShowFieldAndCondition', { success: true, data: definition })
  answering(demo, 'workflow/getWorkflowData', { success: true, data: { data: [record], page: 1, pages: 1 } })
  answering(demo, 'workflow/getWorkflowDataById', { success: true, data: record })
  const asked = watchRequests(demo)
  createWindow('/dy/theme/workflowdata/workflowdata', { params: { pageId: '8002', pageTitle: '采购数据' } }).show()
  const values = () => [...document.querySelectorAll('section:not([inert]) dd')].map(({ textContent }) => textContent)
  await see('采购书架')
  // The list shows the purpose as bare text, whereas the details below draw its bold markup. The
  // texts are therefore the same in both.
  expect(values()).toEqual(['0', '放书', '暂无'])
  await tap('采购书架')
  await onScreen('dy/theme/workflowdata/datadetail')
  await until(() => expect(document.querySelector('section:not([inert]) dd b')).toBeTruthy())
  expect(values()).toEqual(['0', '放书', '暂无'])
  // The comparison is exact: each step asks once, and the null list of conditions adds nothing to
  // the query.
  expect(asked).toEqual([
    ['workflow/getAppShowFieldAndCondition', { workflowDefId: '8002' }],
    ['workflow/getWorkflowData', { page: '1', defId: '8002' }],
    ['workflow/getWorkflowDataById', { workflowId: '7' }],
  ])
})
