/*
 * Drives the demo server with the requests of the person joining and of the officers, and checks
 * the development record, lists and messages that result. One long test carries an applicant
 * through the stages in order, from type 5 to 1, 2, 3 and 4; the others cover refusals, the fast
 * track, direct entry, transfers and approval queues. Each test creates a demo of its own, so no
 * changes pass between tests, while the steps within a test build on each other. Requests go
 * through askAs, where the phone number says who is asking.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { type Development, developmentRecord } from '../../demo/development/development_moves'
import { developments } from '../../demo/development/developments'
import { createDemo, type Demo } from '../../demo/server'
import { approvals } from '../../src/development/approvals'
import type { DevelopmentRecord } from '../../src/development/development_record'
import { askAs } from '../phone'

const applicant = '13800000005'
/** Of the branch that the applicant joins, and of the organisation above it. */
const officer = '13800000003'
/** An officer elsewhere. */
const stranger = '13800000001'
const activist = '13700000001'

// Only the first test replaces the clock, and it moves it a year on; without this the later tests
// would run in that future.
afterEach(() => vi.useRealTimers())

const branchOf = (demo: Demo, phone: string) => demo.tenant.account(phone)!.bumenId

const application = (demo: Demo) => ({
  name: '何晨',
  gender: '0',
  volk: '汉族',
  userID: '420102199801010012',
  birthday: '1998-01-01',
  education: '大学',
  address: '武汉市',
  bumenId: branchOf(demo, officer),
  'nativePlace.dProvince': '湖北省',
  'homeplace.dProvince': '湖南省',
})

/**
 * This is the person's own view of the record, so a check after an officer's step also shows that
 * the step reached them.
 */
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
  // One set of fields serves every key: each request carries all of them, whether its document
  // uses them or not.
  const form = { crtTime: '2026-01-05', endTime: '2026-01-06', title: '党课', content: '同意', hours: '8' }
  const talk = { adress: '会议室', userName: '周志强', post: '支部书记', bumenName: '党委', achieve: '合格' }
  // Documents go out one after another, and a key named twice is sent twice.
  for (const stKey of keys.split(' ')) {
    await done(demo, phone, 'deveRecord/upsert', { recrutId, stKey, type: '1', ...form, ...talk })
  }
}

// The order of steps matters: a submission needs its documents written first, and an approval
// needs its submission.
test('an applicant becomes a member, and every list follows', async () => {
  // Before the day's notices are sent.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date().setHours(4, 22) })
  // Created under the replaced clock. Only Date is faked, so timers and promises within the
  // requests still run.
  const demo = createDemo()
  const total = async (phone: string, endpoint: string, fields: Record<string, string>) =>
    (await askAs(demo, phone, endpoint, fields)).total
  const atStage = (type: string) => total(officer, 'recruit/queryAdmin', { 'type|integer': type, page: '0', size: '1' })
  // Counted beforehand, because the demo may already have people at these stages; the checks below
  // expect exactly one more.
  const [applicants, members] = [await atStage('5'), await atStage('4')]

  await done(demo, applicant, 'recruit/upRecru', application(demo))
  expect(await atStage('5')).toBe(applicants + 1)
  expect(await askAs(demo, applicant, 'user/mine')).toMatchObject({
    type: 5,
    nativePlace: { dProvince: '湖北省' },
    homeplace: { dProvince: '湖南省' },
  })
  const told = await askAs(demo, officer, 'systemMessage/query')
  expect(told.data[0]).toMatchObject({ type: '1201', content: '何晨向软件研发党支部申请入党。' })

  const { _id: recid } = await record(demo, applicant)
  const { data: people } = await askAs(demo, officer, 'recruit/findUserByBumenId', { bumenId: branchOf(demo, officer) })
  const two = { userIda: people[0]._id, userNamea: people[0].name, userIdb: people[1]._id, userNameb: people[1].name }
  const act = (endpoint: string, fields = {}) => done(demo, officer, `recruit/${endpoint}`, { recid, ...fields })
  // The type is the stage being decided on and the state is the outcome: '1' with '2' approves an
  // activist's step, and isDevPm goes from 1 to 2.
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
  // Carrying _id, this addresses the resume created above, where the first call gave only
  // recrutId.
  await done(demo, applicant, 'reResume/upsertResume', { _id: resId, userAbout: '无', type: '1' })
  await write(demo, officer, recid, 'f5d')
  await act('rustler', { rustDate: '2026-02-01' })
  expect(await record(demo, applicant)).toMatchObject({ type: 1, formtRustDate: '2026-02-01', aditi: { f5e: 'Y' } })

  // Activist
  await write(demo, applicant, recid, 'aidea')
  await act('training', two)
  // f1c is written twice: each document carries 8 hours, and the statistics below add them up to
  // 16, while aidea counts its single report as 1.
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
  // This has to be tried before the clock moves. The same request is accepted right afterwards, so
  // only the missing year stood in its way.
  expect((await askAs(demo, officer, 'recruit/upAdut', { recid })).message).toBe('时间不满一年，不能进行审批')
  // 367 days, or 31,708,800,000 milliseconds, are more than a year even when it is a leap year.
  vi.setSystemTime(Date.now() + 367 * 24 * 60 * 60 * 1000)
  await act('upAdut')
  await decide('2', '4')
  const filing = { bumenId: (await record(demo, applicant)).twBumenId! }
  expect(await askAs(demo, stranger, 'recruit/bumenToCode', filing)).toEqual({ success: false })
  // The other officer is turned away both when asking about the filing and when deciding on it,
  // after which the same decision by the branch's own officer succeeds.
  expect((await askAs(demo, stranger, 'recruit/auditing', { recid, type: '2', state: '5' })).success).toBe(false)
  await decide('2', '5')
  expect(await askAs(demo, applicant, 'user/mine')).toMatchObject({ type: 3, bumenName: '软件研发党支部' })
  const fees = await askAs(demo, applicant, 'regularPayment/findMyPayRecord', { year: `${new Date().getFullYear()}` })
  // Under the moved clock the first payment listed is for the current month; getMonth counts from
  // 0, so January gives 1.
  expect(Number(fees.data[0].monthtime)).toBe(new Date().getMonth() + 1)

  // Probationary member
  await write(demo, applicant, recid, 'XXNEW')
  await write(demo, officer, recid, 'f3a f3b f3c f3d f3e f3f f3g')
  await act('upFianAdut')
  await decide('3', '2')
  const member = await record(demo, applicant)
  expect(member).toMatchObject({ type: 4, isfullMeter: 2, userOper: { Volbook: 'Y' } })
  expect(await askAs(demo, applicant, 'user/mine')).toMatchObject({ type: 4, regParty: member.formtToPartyDate })
  expect(await atStage('4')).toBe(members + 1)
  expect(await total(officer, 'user/queryUserList', { queryTitle: '何晨', type: '4' })).toBeGreaterThan(0)
})

/** Somebody of whom something holds, as the officers see them. */
const someone = (demo: Demo, fits: (way: Development) => unknown) => developments(demo.tenant).find(fits)!

/**
 * Builds a condition on the stage and, when a key is given, on that key being absent from
 * completed: at(5, 'f5a') finds an applicant who still lacks f5a, at(5) just an applicant.
 */
const at =
  (type: number, key?: string) =>
  ({ type: stage, completed }: Development) =>
    stage === type && (!key || !(key in completed))

/** What is tried, by whom, with whom, and what is said. */
const refused: [string, string, (way: Development) => unknown, Record<string, string>, string | RegExp][] = [
  ['comSumb', activist, at(5, 'f5a'), { jionPartyData: '2026-01-01' }, '没有管理该同志发展档案的权限'],
  ['comSumb', officer, at(5, 'f5a'), { jionPartyData: '' }, '请选择时间'],
  ['rustler', officer, at(5, 'f5a'), { rustDate: '2026-01-01' }, '请补全申请人资料！'],
  ['setUpdata', officer, at(5), { msum: '3' }, /还不是积极分子/],
  ['setUpdata', officer, at(1, 'f1l'), { msum: '1.5' }, '请填写正整数'],
  ['setDeveObj', officer, at(1, 'f1a'), {}, '资料不齐全，请补全后提交审核！'],
  ['volbook', officer, way => way.isPerpl === 1, { volbookData: '2026-01-01' }, '预审尚未通过'],
  ['upPer', officer, way => way.isPerpl === 1, {}, /已经办理/],
  ['upAdut', officer, way => way.isPerpl === 3, {}, /已经办理/],
  ['auditing', activist, way => way.isDevPm === 1, { type: '1', state: '2' }, /没有审批发展党员的权限/],
  ['auditing', officer, at(1, 'f1k'), { type: '1', state: '2' }, /没有待审批的申请/],
  ['auditing', officer, way => way.isPerpl === 3, { type: '2', state: '5' }, /状态已经变化/],
  ['auditing', officer, way => way.isPerpl === 4, { type: '2', state: '4' }, /已经审批过/],
  ['auditing', officer, at(4), { type: '3', state: '2' }, /已经审批过/],
  ['promotion/toProbParty', officer, at(5), {}, /不能火线入党/],
  ['promotion/toProbParty', officer, at(4), {}, /已是预备党员转正/],
  ['promotion/upsert', officer, at(1), { stKey: 'aidea', title: '汇报', content: '汇报' }, '这项材料由本人提交'],
  ['promotion/upsert', officer, at(4), { stKey: 'f2b', content: '合格' }, /已经提交/],
  ['promotion/upsert', officer, at(2), { stKey: 'f3a', crtTime: '2026-01-01', content: '好' }, /还不是预备党员/],
  ['promotion/upsert', officer, at(2), { stKey: 'f2c', hours: '8' }, '请将内容填写完整'],
]

// The rows share one demo, which works only because a refusal leaves everything as it was; a row
// that got through could change whom later rows find.
test('what may not happen yet is refused and changes nothing', async () => {
  const demo = createDemo()
  for (const [endpoint, phone, fits, fields, said] of refused) {
    const way = someone(demo, fits)
    // Kept as text, so that later changes to live objects cannot alter the snapshot.
    const before = JSON.stringify(developmentRecord(demo.tenant, way))
    const { _id: recid } = way
    // The endpoints name the record's id by differently spelt fields, so all four spellings go
    // along, and the row's own fields are added after them.
    const ids = { recid, recId: recid, recrutId: recid, recruitId: recid }
    const answer = await askAs(demo, phone, `recruit/${endpoint}`, { ...ids, ...fields })
    // The endpoint sits in the compared pair to show which row failed. A plain string given to
    // stringMatching becomes a pattern too, and may match just part of the message.
    expect([endpoint, answer]).toEqual([endpoint, { success: false, message: expect.stringMatching(said) }])
    expect([endpoint, JSON.stringify(developmentRecord(demo.tenant, way))]).toEqual([endpoint, before])
  }
  // Nobody begins twice, nor after having arrived.
  await done(demo, applicant, 'recruit/upRecru', application(demo))
  for (const phone of [applicant, officer]) {
    expect((await askAs(demo, phone, 'recruit/upRecru', application(demo))).success).toBe(false)
  }
})

test('the fast track leaves nothing waiting, and the materials can follow', async () => {
  const demo = createDemo()
  // Somebody whose step to development object still awaits approval, so that skipping ahead has a
  // pending request to clear.
  const way = someone(demo, ({ isDevPm }) => isDevPm === 1)
  // The page of 200 keeps the absence checks meaningful: with a short page the person could merely
  // be on the next one.
  const listed = async (fields: Record<string, string>): Promise<string[]> =>
    (await askAs(demo, officer, 'recruit/queryAdmin', { size: '200', ...fields })).data.map(
      ({ _id }: DevelopmentRecord) => _id,
    )
  expect(await listed({ 'in:type|array-integer': '1,2' })).toContain(way._id)
  await done(demo, officer, 'recruit/promotion/toProbParty', { recruitId: way._id })
  expect(await listed({ 'in:type|array-integer': '1,2' })).not.toContain(way._id)
  expect(await listed({ 'type|integer': '3', 'isPromotion|integer': '1' })).toContain(way._id)
  const waiting = await askAs(demo, officer, 'recruit/queryAudit', { 'in:isDevPm|array-integer': '1', size: '200' })
  expect(waiting.data.map(({ _id }: DevelopmentRecord) => _id)).not.toContain(way._id)
  await done(demo, officer, 'recruit/volbook', { recid: way._id, volbookData: '2026-01-01' })
  await write(demo, officer, way._id, 'f2b f2g f3a')
  // f2f is marked although no document of that key is written in this test, while f2c, which was
  // left out, still reads N.
  expect(developmentRecord(demo.tenant, way)).toMatchObject({
    type: 3,
    ruObject: { f2f: 'Y', f2g: 'Y', f2c: 'N' },
    probPartyMems: { f3a: 'Y' },
  })
})

test('an organiser enters new people and known ones, each once', async () => {
  const demo = createDemo()
  const dates = { entialDate: '2025-01-01', rustDate: '2025-06-01', ruDate: '', probPartyDate: '' }
  const person = { name: '方圆', gender: '1', volk: '汉族', userID: '420102199901010025', phone: '13612345678' }
  const form = { ...person, ...dates, type: '1', addType: '1', bumenId: branchOf(demo, officer), bumenName: '' }
  const add = (fields: object) => askAs(demo, officer, 'recruit/subRecru', { ...form, ...fields })
  // ruDate and probPartyDate are empty, which is acceptable for type '1' but not for type '2'.
  expect((await add({ type: '2' })).message).toBe('请将信息填写完整')
  expect(await add({})).toEqual({ success: true })
  expect(await record(demo, person.phone)).toMatchObject({ type: 1, isEntial: 0, formtRustDate: '2025-06-01' })
  // From here on the person exists, so the entry fails when repeated as new and also, with addType
  // '2', as somebody known who already has a record.
  expect((await add({})).success).toBe(false)
  expect((await add({ addType: '2' })).message).toBe('方圆同志已有发展档案，当前为积极分子')
  expect((await add({ addType: '2', phone: '13600000000' })).message).toBe('系统中没有使用这个手机号的人员')
  // The object found is the demo's own, so its type can be read again below and has turned to 1
  // once the entry is accepted.
  const known = demo.tenant.people.find(({ type, bumenId }) => type === 0 && bumenId)!
  expect(await add({ addType: '2', phone: known.phone })).toEqual({ success: true })
  expect([known.type, (await record(demo, known.phone)).bumenId]).toEqual([1, known.bumenId])
})

test('the case file goes along with whoever is moved to another branch', async () => {
  const demo = createDemo()
  const target = demo.tenant.branch(branchOf(demo, officer))!
  const person = demo.tenant.account(activist)!
  expect((await record(demo, activist)).bumenName).toBe(person.bumenName)
  const move = { frameworkType: '0', reason: '调动', toOrganizationId: target._id, userIdList: person._id }
  await done(demo, stranger, 'organization/organizaeBulkTransfers', move)
  const again = await askAs(demo, stranger, 'organization/organizaeBulkTransfers', move)
  expect(again.message).toBe('所选人员中有人已在目标组织，请重新选择')
  // The branch name in the record follows the transfer without a request about the record itself.
  expect((await record(demo, activist)).bumenName).toBe(target.name)
})

test('both officers find people at every state of every approval, one of whom only they can file', async () => {
  const demo = createDemo()
  const listed = async (phone: string, field: string, state: number): Promise<DevelopmentRecord[]> =>
    (await askAs(demo, phone, 'recruit/queryAudit', { [`in:${field}|array-integer`]: `${state}`, size: '200' })).data
  for (const phone of [officer, stranger]) {
    for (const { field, waiting, decided } of approvals) {
      // Each part may hold one state or several separated by commas; '1' and '2,3', for instance,
      // give 1, 2 and 3.
      for (const state of `${waiting},${decided}`.split(',').map(Number)) {
        expect((await listed(phone, field, state)).length, `${field} ${state}`).toBeGreaterThan(0)
      }
    }
    const filing = (await listed(phone, 'isPerpl', 4)).map(({ twBumenId }) => twBumenId!)
    const answers = filing.map(bumenId => askAs(demo, phone, 'recruit/bumenToCode', { bumenId }))
    const may = (await Promise.all(answers)).map(({ success }) => success)
    // A set with both answers means that this officer may file at least one of the waiting cases
    // and is refused at least one other.
    expect(new Set(may)).toEqual(new Set([true, false]))
  }
})
