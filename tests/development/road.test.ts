import { afterEach, expect, test, vi } from 'vitest'
import { createDemo, type Demo } from '../../demo/server'
import type { DevelopmentRecord } from '../../src/development/development_record'
import { askAs } from '../phone'

const applicant = '13800000005'
/** Of the branch that the applicant joins, and of the organisation above it. */
const officer = '13800000003'
/** An officer elsewhere. */
const stranger = '13800000001'

afterEach(() => vi.useRealTimers())

const branchOf = (demo: Demo, phone: string) => demo.tenant.account(phone)!.bumenId

const application = (demo: Demo) => ({
  ...{ name: '何晨', gender: '0', volk: '汉族', userID: '420102199801010012', birthday: '1998-01-01' },
  ...{ education: '大学', address: '武汉市', bumenId: branchOf(demo, officer) },
  ...{ 'nativePlace.dProvince': '湖北省', 'homeplace.dProvince': '湖南省' },
})

const record = async (demo: Demo, phone: string): Promise<DevelopmentRecord> =>
  (await askAs(demo, phone, 'recruit/queryme')).data

/** Sends a request that must be accepted. */
async function done(demo: Demo, phone: string, endpoint: string, fields: Record<string, string>) {
  expect(await askAs(demo, phone, endpoint, fields), `${endpoint} ${fields.stKey ?? ''}`).toMatchObject({
    success: true,
  })
}

/** Documents of several steps, which only need their forms filled. */
async function write(demo: Demo, phone: string, recrutId: string, keys: string) {
  const form = { crtTime: '2026-01-05', endTime: '2026-01-06', title: '党课', content: '同意', hours: '8' }
  const talk = { adress: '会议室', userName: '周志强', post: '支部书记', bumenName: '党委', achieve: '合格' }
  for (const stKey of keys.split(' ')) {
    await done(demo, phone, 'deveRecord/upsert', { recrutId, stKey, type: '1', ...form, ...talk })
  }
}

test('an applicant becomes a member, and every list follows', async () => {
  const demo = createDemo()
  const total = async (phone: string, endpoint: string, fields: Record<string, string>) =>
    (await askAs(demo, phone, endpoint, fields)).total
  const atStage = (type: string) => total(officer, 'recruit/queryAdmin', { 'type|integer': type, page: '0', size: '1' })
  const [applicants, members] = [await atStage('5'), await atStage('4')]

  await done(demo, applicant, 'recruit/upRecru', application(demo))
  expect(await atStage('5')).toBe(applicants + 1)
  expect(await askAs(demo, applicant, 'user/mine')).toMatchObject({
    ...{ type: 5, nativePlace: { dProvince: '湖北省' }, homeplace: { dProvince: '湖南省' } },
  })
  const told = await askAs(demo, officer, 'systemMessage/query')
  expect(told.data[0]).toMatchObject({ type: '1201', content: '何晨向软件研发党支部申请入党。' })

  const { _id: recid } = await record(demo, applicant)
  const { data: people } = await askAs(demo, officer, 'recruit/findUserByBumenId', { bumenId: branchOf(demo, officer) })
  const two = { userIda: people[0]._id, userNamea: people[0].name, userIdb: people[1]._id, userNameb: people[1].name }
  const act = (endpoint: string, fields = {}) => done(demo, officer, `recruit/${endpoint}`, { recid, ...fields })
  const decide = (type: string, state: string) => act('auditing', { type, state })

  // Applicant
  await act('comSumb', { recId: recid, jionPartyData: '2026-01-03' })
  const { data: resume } = await askAs(demo, applicant, 'reResume/upsertResume', { recrutId: recid })
  const resId = resume._id
  const life = { startStr: '2016-09', endStr: '2020-06', company: '大学', service: '学生', reterence: '王老师' }
  await done(demo, applicant, 'reResume/upsertExper', { resId, ...life })
  const father = {
    memUserName: '何建',
    memCompany: '公司',
    memService: '其他从业人员',
    nexus: '父亲',
    memPolitical: '群众',
  }
  await done(demo, applicant, 'reResume/upsertMember', { resId, ...father })
  await done(demo, applicant, 'reResume/upsertResume', { _id: resId, userAbout: '无', type: '1' })
  await write(demo, officer, recid, 'f5d')
  await act('rustler', { rustDate: '2026-02-01' })
  expect(await record(demo, applicant)).toMatchObject({ type: 1, formtRustDate: '2026-02-01', aditi: { f5e: 'Y' } })

  // Activist
  await write(demo, applicant, recid, 'aidea')
  await act('training', two)
  await write(demo, officer, recid, 'f1b f1c f1c f1d f1e f1f f1g f1h f1i f1j')
  await act('setDeveObj')
  expect(await record(demo, applicant)).toMatchObject({ type: 1, isDevPm: 1, statistics: { f1c: 16, aidea: 1 } })
  await decide('1', '2')
  expect(await record(demo, applicant)).toMatchObject({ type: 2, isDevPm: 2 })

  // Development object, which nobody is for less than a year
  await act('forParty', two)
  await write(demo, officer, recid, 'f2b f2c f2d')
  await act('upPer')
  await decide('2', '2')
  await act('volbook', { volbookData: '2026-03-01' })
  await write(demo, officer, recid, 'f2g f2h')
  expect((await askAs(demo, officer, 'recruit/upAdut', { recid })).message).toBe('时间不满一年，不能进行审批')
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 367 * 24 * 60 * 60 * 1000 })
  await act('upAdut')
  await decide('2', '4')
  const filing = { bumenId: (await record(demo, applicant)).twBumenId! }
  expect(await askAs(demo, stranger, 'recruit/bumenToCode', filing)).toEqual({ success: false })
  expect((await askAs(demo, stranger, 'recruit/auditing', { recid, type: '2', state: '5' })).success).toBe(false)
  await decide('2', '5')
  expect(await askAs(demo, applicant, 'user/mine')).toMatchObject({ type: 3, bumenName: '软件研发党支部' })

  // Probationary member
  await write(demo, applicant, recid, 'XXNEW')
  await write(demo, officer, recid, 'f3a f3b f3c f3d f3e f3f f3g')
  await act('upFianAdut')
  await decide('3', '2')
  expect(await record(demo, applicant)).toMatchObject({ type: 4, isfullMeter: 2 })
  expect(await atStage('4')).toBe(members + 1)
  expect(await total(officer, 'user/queryUserList', { queryTitle: '何晨', type: '4' })).toBeGreaterThan(0)
})
