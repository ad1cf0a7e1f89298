/*
 * Leads one user through applying for membership and writing a resume, and compares what the
 * screens show with the requests sent and the record kept by the demo. The long test follows the
 * whole chain in order, each part building on what the one before has stored. The shorter ones
 * take single edges: a change of status meanwhile, places known only by name, and a return to a
 * form already saved. Small helpers fill the pickers and the family form.
 */
import { expect, test } from 'vitest'
import { developments } from '../../demo/development/developments'
import type { DivisionItem } from '../../src/core/kit/pickers/place_chooser'
import { pressBack } from '../../src/platform/windows/back_key'
import {
  account,
  answered,
  answering,
  askAs,
  enter,
  find,
  onScreen,
  openApp,
  openScreen,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'

const folder = 'gaiban/manage/partyMemberDeveloper'
const phone = '13800000005'

/** Chooses what stands in the middle of an open column after moving on by so many. */
async function choose(label: string | RegExp, option: string): Promise<void> {
  await tap(label)
  await tap(option)
  await tap('确认')
}

/**
 * Goes from province to city to district. The lists further down depend on the choice above, so
 * the answer has to be in before the next column is opened.
 */
async function place(label: string): Promise<void> {
  await choose(`${label}：省份`, '湖北省')
  await answered()
  await choose(`${label}：地级市`, '武汉市')
  await answered()
  await choose(`${label}：区`, '江岸区')
}

/**
 * Expects the family form to be open already, and ends with saving, so the caller has to wait for
 * whatever follows.
 */
async function keepFather(): Promise<void> {
  await enter('请输入姓名', '何父')
  await enter('请输入单位名称', '江岸小学')
  await tap('请选择担任职务')
  await tap('退休人员')
  await enter('请输入与本人关系', '父亲')
  await enter('请输入政治面貌', '党员')
  await tap('保存')
}

test('whoever has become an applicant meanwhile finds the own way in the menu', async () => {
  const demo = await openApp({ phone })
  openScreen(`${folder}/partyMemberDeveloping`)
  await tap('申请入党')
  await answered()
  // Changes the account in the tenant, behind the app's back. The menu can learn of it only by
  // asking again when the user returns to it.
  account(demo, phone).type = 5
  pressBack()
  await see('我的入党历程')
})

test('somebody applies, writes a resume, and sees both in their progress', async () => {
  const demo = await openApp({ phone })
  openScreen(`${folder}/partyMemberDeveloping`)
  await tap('申请入党')
  await answered()
  await tap('提交')
  await see('请选择担当的职务')
  await tap('请选择担任职务')
  await tap('公务员')
  await enter('请填写职称', '工程师')
  await tap('提交')
  await see('请选择籍贯的省份')
  await tap('确认')
  await place('籍贯')
  await place('出生地')
  await tap('请填写所要申请的党支部名称')
  // Steps down the tree of organisations, one level with each tap, to the branch that is applied
  // to.
  for (const name of ['中共江岸集团委员会', '机关党总支', '办公室党支部']) await tap(name)
  await see('办公室党支部')

  // The first sending is refused, and the user must stay on the check with everything kept.
  // Calling working() gives the endpoint its usual answer back.
  const working = answering(demo, 'recruit/upRecru', { success: false, message: '请稍后再试' })
  await tap('提交')
  await onScreen(`${folder}/InformationCheck`)
  await see('湖北省 武汉市 江岸区')
  await tap('提交')
  await tap('确认')
  await onScreen(`${folder}/InformationCheck`)
  working()
  // Starts after the refused attempt, so the request found below is the one that succeeded.
  const asked = watchRequests(demo)
  await tap('提交')
  await see('您已提交入党申请。请尽快将入党申请书提交至申请党支部！')
  await tap('确认')
  const [, sent] = asked.find(([endpoint]) => endpoint === 'recruit/upRecru')!
  expect(sent).toMatchObject({
    'nativePlace.dCity': '武汉市',
    'homeplace.dDistrict': '江岸区',
    bumenName: '办公室党支部',
  })
  const way = developments(demo.tenant).find(({ user }) => user._id === account(demo, phone)._id)!
  expect(way.type).toBe(5)

  await tap('我的入党历程')
  await tap('个人简历')
  await see('您尚未添加简历！')
  await tap('添加')
  await answered()
  await tap('提交')
  await see('请选择开始日期')
  // Confirming without moving a column takes the month that the picker offers.
  for (const month of ['开始年月', '结束年月']) {
    await tap(month)
    await tap('确认')
  }
  await enter('请输入单位名称', '武汉大学')
  await enter('请填写担任职务并包含学历', '本科')
  await enter('请填写证明人姓名', '李明')
  await tap('提交')
  await see('武汉大学')
  // What does not come leaves no other entry to be changed in its place.
  demo.fail('reResume/findExperById', 'break')
  await tap('编辑')
  await see('网络请求失败！')
  await tap('确认')
  demo.fail('reResume/findExperById', null)
  await see('武汉大学')
  await tap('编辑')
  // The stored entry arrives after the form has opened. Typing before that could be lost when the
  // answer fills the field.
  await until(() => expect(find('请输入单位名称')).toHaveProperty('value', '武汉大学'))
  await enter('请输入单位名称', '华中大学')
  await tap('提交')
  await see('华中大学')
  // Whoever goes back corrects the same entry once more.
  pressBack()
  await until(() => expect(find('请输入单位名称')).toHaveProperty('value', '华中大学'))
  await tap('提交')
  await see('华中大学')
  await tap('下一步')
  await tap('添加')
  await keepFather()
  await tap('编辑')
  await until(() => expect(find('请输入姓名')).toHaveProperty('value', '何父'))
  // An empty body counts as a failure even though the request came through. The form keeps its
  // content, so saving again is enough.
  const empty = answering(demo, 'reResume/upsertMember', '')
  await tap('保存')
  await see('提交失败，请稍后重试')
  empty()
  await tap('保存')
  await see('何父')
  await tap('下一步')
  await enter('请输入内容', ' 2020年获先进个人 ')
  // Going back and forth between the steps must not lose the text, which has not been sent yet.
  // The blanks around it are gone in the stored resume.
  await tap('上一步')
  await see('何父')
  await tap('下一步')
  await tap('保存并预览')
  await onScreen(`${folder}/personResumeList`)
  await tap('提交')
  await tap('确定')
  // The whole chain closes, and the progress is asked for again.
  await onScreen(`${folder}/myjoinExperise`)
  await answered()
  await tap('个人简历')
  await onScreen(`${folder}/personResumeList_Last`)
  await see('2020年获先进个人')
  // The array must match in length as well, so this also proves that the corrections changed the
  // one entry and added no second.
  expect(way.resume).toMatchObject({ type: 1, userAbout: '2020年获先进个人', experiences: [{ company: '华中大学' }] })
})

test('a place that is known by its names alone can be changed in its last part', async () => {
  const demo = await openApp({ phone })
  const homeplace = { dProvince: '湖北省', dCity: '武汉市', dDistrict: '江岸区' }
  // The place has names but no ids. The last column must still open on the districts of that city,
  // without province and city being chosen again.
  answering(demo, 'user/mine', { _id: '1', name: '何晨', homeplace })
  openScreen(`${folder}/applyJoinParty`)
  await choose('出生地：江岸区', '武昌区')
  await see('武昌区')
})

test('a place that nobody touches keeps the ids of its names', async () => {
  const demo = await openApp({ phone })
  const place = { dProvince: '湖北省', dCity: '武汉市', dDistrict: '江岸区' }
  const facts = { name: '何晨', volk: '汉族', userID: '420102199801010012', birthday: '1998-01-01', education: '大学' }
  const work = { perAdminInformation: { dutiesName: '公务员', positionTitle: '主管' }, address: '武汉市' }
  // This district is not found among those of the city. Province and city still get their ids,
  // while the district is sent by its name with no id.
  const homeplace = { ...place, dDistrict: '旧区' }
  answering(demo, 'user/mine', { ...facts, ...work, bumenId: '7', bumenName: '党支部', nativePlace: place, homeplace })
  const classic = 'dy/manage/partyMemberDeveloper'
  openScreen(`${classic}/applyJoinParty`)
  await see('旧区')
  await answered()
  await tap('选择职务')
  await tap('总经理')
  await tap('提交')
  await onScreen(`${classic}/InformationCheck`)
  const asked = watchRequests(demo)
  await tap('提交')
  await until(() => expect(asked).toHaveLength(1))
  const [[, sent]] = asked
  const provinces: DivisionItem[] = await askAs(demo, phone, 'division/queryProvince')
  expect(sent['nativePlace.dProvinceId']).toBe(provinces.find(({ name }) => name === '湖北省')!._id)
  expect(sent['nativePlace.dDistrictId']).toBeTruthy()
  expect(sent).toMatchObject({ 'homeplace.dCityId': sent['nativePlace.dCityId'], 'homeplace.dDistrict': '旧区' })
  expect(sent['perAdminInformation.positionTitle']).toBe('总经理')
  expect(sent).not.toHaveProperty(['homeplace.dDistrictId'])
})

test('an entry that has been kept is not made again from its form', async () => {
  const demo = await openApp({ phone })
  // Both saving and listing succeed with no data, so an empty form on the return cannot be
  // explained by a failure.
  for (const endpoint of ['reResume/upsertMember', 'reResume/findMembers']) {
    answering(demo, endpoint, { success: true, data: [] })
  }
  openScreen(`${folder}/addFamilyMemmber`, { resId: '7' })
  await keepFather()
  await onScreen(`${folder}/personResumeEdit_family`)
  await answered()
  pressBack()
  await onScreen(`${folder}/addFamilyMemmber`)
  expect(find('请输入姓名')).toHaveProperty('value', '')
})
