/*
 * Answers the requests about moving people between branches: applying, deciding at a station,
 * writing the letter, taking somebody in from outside, and the lists of all these. The handlers
 * check who asks and what was filled in, and refuse by throwing; apply and decide then do the work
 * on the transfer. They share the list that flows keeps for the tenant, where new transfers go to
 * the front, so a search meets the newest first. A station that writes a letter has to go through
 * upRefer before upOrgan lets it approve.
 */
import { type IntakeRow, type TransferNode, targets } from '../../src/transfer/transfer_record'
import { type Call, type Endpoints, filter, needFields, page, Refusal, result } from '../answers'
import { keepFile } from '../phone/files'
import { pdf } from '../pictures/sample_files'
import { needRole } from '../tenant/roles'
import { newcomer } from '../tenant/tenant'
import { password } from '../tenant/tenant_seeds'
import { apply, decide, type Flow, type FlowNode, flows, isRunning, lastOf } from './engine'

/** What nodes tell outside the server. */
const shown = ({ at: _, time: __, ...node }: FlowNode): TransferNode => ({
  ...node,
  // The target is named once.
  bumenName: targets.includes(node.property) ? undefined : node.bumenName,
})

/** The organisations that an officer acts for: the own branch and those above it. */
function organisations({ tenant, user }: Call): Set<string> {
  const own = new Set<string>()
  // The empty set matches no station, so somebody who is no officer reaches their own transfers
  // through flowOf and nothing else.
  if (!user.officer) return own
  // The climb ends at the organisation whose parent is not found.
  for (let branch = tenant.branch(user.bumenId); branch; branch = tenant.branch(branch.parentId)) own.add(branch._id)
  return own
}

const ofUser = ({ tenant, user }: Call) => flows(tenant).filter(flow => flow.user._id === user._id)

/** The application as lists of transfers show it, with who has it now. */
const summary = (flow: Flow): TransferNode => ({ ...shown(flow.nodes[0]), nowBumenName: lastOf(flow).bumenName })

/**
 * Finds the first transfer that fits, then checks that it is the caller's own or has already come
 * to one of the caller's organisations. A station further on cannot see it yet. A missing transfer
 * and a forbidden one get the same refusal.
 */
function flowOf(call: Call, fits: (flow: Flow) => boolean): Flow {
  const flow = flows(call.tenant).find(fits)
  const own = organisations(call)
  if (!flow || !(flow.user._id === call.user._id || flow.nodes.some(({ at }) => at && own.has(at))))
    throw new Refusal('没有找到这条转接记录')
  return flow
}

/** The node that waits for the caller's organisation. */
function waiting(call: Call, id: string): [Flow, FlowNode] {
  needRole(call, 'Transoforganrelations')
  const flow = flowOf(call, ({ nodes }) => nodes.some(({ _id }) => _id === id))
  const node = lastOf(flow)
  // Both tests are needed: an approval on the way puts a new node last, while the final decision
  // leaves this node last and only stops the transfer. Either way a second decision is refused.
  if (node._id !== id || !isRunning(flow)) throw new Refusal('该转接已办理')
  if (!organisations(call).has(node.at ?? '')) throw new Refusal(`该转接由${node.bumenName}办理`)
  return [flow, node]
}

/** What an organisation handled last of each transfer, or all of its nodes of the kinds asked for. */
function handled(call: Call): TransferNode[] {
  const own = organisations(call)
  // The mere presence of a field with "property" in its name asks for all nodes; its value is left
  // to the filter that findOrgan applies afterwards.
  const all = Object.keys(call.fields).some(name => name.includes('property'))
  return flows(call.tenant).flatMap(({ nodes }) => {
    const [application] = nodes
    const ours = nodes.filter(({ at }) => at && own.has(at))
    // An officer may act for several stations of one transfer, so slice(-1) keeps it to one row. A
    // transfer that came to none of them gives no row. The time shown is that of the application,
    // not of the node.
    return (all ? ours : ours.slice(-1)).map(node => ({
      ...shown(node),
      oldBumenName: application.bumenName,
      oldToBumenName: application.toBumenName,
      createTimeFormatData: application.createTimeFormatData,
    }))
  })
}

const applied = ['bumenName', 'opinion', 'payment', 'paymentDateStr', 'remarks', 'provinceName', 'cityName'] as const
const alsoApplied = ['districtName', 'province', 'city', 'district'] as const

function begin(call: Call): { success: true } {
  const { tenant, user, fields } = call
  // Nobody has two running transfers; judgeOrgan answers the same question beforehand.
  if (ofUser(call).some(isRunning)) throw new Refusal('还有未完成的流程，不能重复申请')
  needFields(fields, ['opinion', 'toBumenName'], '请将申请填写完整')
  // Anything but 2 counts as a move inside the system. With 2 the target has no id, so the route
  // ends at the topmost committee.
  const orgType = Number(fields.orgType) === 2 ? 2 : 1
  // What is not known travels as a word.
  const toBumenId = orgType === 1 ? fields.toBumenId : undefined
  if (toBumenId !== undefined && !tenant.branch(toBumenId)) throw new Refusal('目标支部已不存在，请重新选择')
  if (toBumenId === user.bumenId) throw new Refusal('您就在该部门中，请选择正确的目的支部!')
  // Only the listed names are copied, because apply spreads what it is told over its own values: a
  // state or property sent along would otherwise replace the ones it sets.
  const told = Object.fromEntries([...applied, ...alsoApplied].map(name => [name, fields[name]]))
  const numbers = { isSubPeyment: Number(fields.isSubPeyment ?? 0), isPayment: Number(fields.isPayment ?? 0) }
  flows(tenant).unshift(
    apply(tenant, user, { ...told, ...numbers, orgType, toBumenId, toBumenName: fields.toBumenName }),
  )
  return { success: true }
}

/**
 * The kinds of node that write a letter. In route, 2 is the committee above the own branch, 3 the
 * next one up, and 7 the committee above the target.
 */
const letters = [2, 3, 7]

export const transferEndpoints: Endpoints = {
  'organParty/judgeOrgan': call => ({ success: !ofUser(call).some(isRunning) }),
  'organParty/queryOrgan'(call) {
    const flow = ofUser(call).find(isRunning)
    return result(flow ? flow.nodes.map(shown) : [])
  },
  'organParty/queryOrganUUid': call =>
    result(flowOf(call, ({ nodes }) => nodes[0].flowUUid === call.fields.flowUUid).nodes.map(shown)),
  'organParty/findUserOrgan': call =>
    page(
      ofUser(call).filter(flow => !isRunning(flow)),
      call.fields,
      summary,
    ),
  'organParty/findUserOrganall': call => page(ofUser(call), call.fields, summary),
  'organParty/findOrgan': call => page(filter(handled(call), call.fields), call.fields),
  'organParty/upOrgan'(call) {
    const { tenant, user, fields } = call
    // One request serves two purposes: "start" makes an application for the caller, anything else
    // decides on the node named by _id.
    if (fields.upperId === 'start') return begin(call)
    const [flow, node] = waiting(call, fields._id)
    const state = Number(fields.state)
    // 1 is the state of a node still waiting, so it is no decision; a missing state becomes NaN
    // and is refused too.
    if (state !== 0 && state !== 2) throw new Refusal('请选择办理或退回')
    needFields(fields, ['opinion'], '请填写本级意见')
    if (node.property === 1) needFields(fields, ['payment', 'paymentDateStr'], '请填写党费信息')
    // Returning needs no letter, so state 0 passes without a number.
    if (state && letters.includes(node.property) && !node.referNumber) throw new Refusal('请先开具介绍信')
    // Where the target has an id its name stays fixed. Otherwise the officer may reword the
    // destination, and reach carries the new wording to the next station.
    const { opinion, payment, paymentDateStr, toBumenName = node.toBumenName } = fields
    decide(tenant, flow, user.name, state, {
      opinion,
      toBumenName: node.toBumenId ? node.toBumenName : toBumenName,
      ...(node.property === 1 && { payment, paymentDateStr }),
    })
    return { success: true }
  },
  'organParty/upRefer'(call) {
    const [, node] = waiting(call, call.fields.orgParId)
    if (!letters.includes(node.property)) throw new Refusal('本级不开具介绍信')
    needFields(call.fields, ['referNumber', 'vilDay'], '请将介绍信填写完整')
    const { referNumber, vilDay, partAdress, partPhone, partFax, zipCode, partToPhone } = call.fields
    // This is the very node kept in the transfer, so upOrgan finds the number on it afterwards.
    // Until the decision the letter can be written again.
    Object.assign(node, { referNumber, vilDay, partAdress, partPhone, partFax, zipCode, partToPhone })
    return { success: true }
  },
  'organParty/dowPartyPdf/'(call) {
    const flow = flowOf(call, ({ nodes }) => nodes.some(({ _id }) => _id === call.rest))
    const node = flow.nodes.find(({ _id }) => _id === call.rest)!
    if (!node.referNumber) throw new Refusal('该组织没有开具介绍信')
    const { applyUserName, applyGender, applyAge, applyVolk, applyTypeName } = node
    const id = `letter${node._id}`
    // The fees line reads the first station, because the own branch fills in the month when it
    // decides; without one the line ends empty.
    const lines = [
      `编号：${node.referNumber}`,
      `${node.toBumenName ?? ''}：`,
      `    ${applyUserName}同志（${Number(applyGender) ? '女' : '男'}，${applyAge}岁，${applyVolk}，${applyTypeName}）`,
      `由${flow.nodes[0].bumenName}转到你处，请接转组织关系。`,
      `党费交至：${flow.nodes[1].paymentDateStr ?? ''}`,
      `有效期：${node.vilDay}天`,
      ...(node.partPhone ? [`联系电话：${node.partPhone}`] : []),
      node.bumenName,
      node.createTimeFormatData.slice(0, 10),
    ]
    keepFile(call.tenant, id, pdf(`${applyUserName}介绍信.pdf`, '中国共产党党员组织关系介绍信', lines))
    return result(id)
  },

  'organParty/upUserOrgan'(call) {
    needRole(call, 'InPartyOrganization')
    const { tenant, fields } = call
    const { name, phone, gender, volk, userID, birthday, education, address, type, oneJob, toBumenId } = fields
    needFields(fields, ['name', 'phone', 'userID', 'toBumenId', 'bumenName', 'referNumber'], '请将信息填写完整')
    const target = tenant.branch(toBumenId)
    if (!target) throw new Refusal('转入支部已不存在，请重新选择')
    const known = tenant.account(phone)
    // Whose intake was returned can be taken in anew, and so can whoever has left.
    const last = known && !known.bumenId && flows(tenant).find(({ user }) => user === known)
    // Stops anyone who has a branch, and an account without one that has no transfer. Since the
    // newest transfer comes first, the next check looks at the latest attempt.
    if (known && !last) throw new Refusal('该手机号已注册，请核对后重新填写')
    if (last && isRunning(last)) throw new Refusal('该同志的转入正在办理，无需重复提交')
    const person = known ?? newcomer(tenant, phone, name, password)
    // The divisor is the average Gregorian year of 365.2425 days in milliseconds.
    const age = Math.floor((Date.now() - new Date(birthday).getTime()) / 31_556_952_000)
    // The details must be set before apply, which copies them into the nodes it makes.
    Object.assign(person, { name, gender: Number(gender), volk, userID, birthday, education, address, oneJob, age })
    Object.assign(person, { type: Number(type) === 3 ? 3 : 4, regParty: fields['partyMember.joinParty'] })
    if (!known) tenant.join(person)
    const { bumenName, payment, paymentDateStr, referNumber, vilDay, partAdress, partPhone, partFax, zipCode } = fields
    const told = {
      orgType: 3,
      toBumenId,
      toBumenName: target.name,
      bumenName,
      payment,
      paymentDateStr,
      isSubPeyment: 1,
    }
    const letter = { referNumber, vilDay, partAdress, partPhone, partFax, zipCode }
    // An intake has one station, the target itself, so a single approval ends it and puts the
    // person in the branch.
    flows(tenant).unshift(
      apply(tenant, person, { ...told, ...letter, isPayment: 1, opinion: '系统外转入', remarks: '' }),
    )
    return { success: true }
  },
  'organParty/findAudingOrgan'(call) {
    needRole(call, 'InPartyOrganization')
    const own = organisations(call)
    // nodes[1] is the target's node here, and it exists as soon as apply has returned.
    const intakes = flows(call.tenant).filter(({ nodes }) => nodes[0].orgType === 3 && own.has(nodes[1].at ?? ''))
    return page(intakes, call.fields, ({ nodes: [application] }): IntakeRow => {
      const { _id, applyUserId, applyUserName, bumenName, toBumenName = '', createTimeFormatData } = application
      return { _id, applyUserId, applyUserName, bumenName, toBumenName, createTimeFormatData }
    })
  },
  'organParty/queryUserOrgan': call =>
    result(shown(flowOf(call, ({ nodes }) => nodes[0]._id === call.fields.organId).nodes[0])),

  'user/changParty'({ tenant, user, fields }) {
    if (fields.userId !== user._id) throw new Refusal('只能修改本人的信息')
    const { name, gender, volk, userID, birthday, type, postId } = fields
    const post = posts(tenant).find(({ _id }) => _id === postId)
    const kinds = [3, 4]
    // A blank name or a post that nobody holds leaves the old value. The type changes only between
    // 3 and 4: from 4 to 3 works, while 2 on either side leaves it alone.
    Object.assign(user, {
      ...(name?.trim() && { name }),
      gender: Number(gender),
      volk,
      userID,
      birthday,
      ...(post && { postId: Number(post._id), postName: post.name }),
      // Whoever is no member becomes one by other ways.
      ...(kinds.includes(user.type) && kinds.includes(Number(type)) && { type: Number(type) }),
    })
    return { success: true }
  },
  'user/posts': ({ tenant }) => posts(tenant),
}

/**
 * The posts are gathered from the people who hold them, one entry per id, with the last name met.
 * The ids become strings, which changParty compares with the postId sent and turns back into a
 * number.
 */
const posts = (tenant: Call['tenant']) =>
  [...new Map(tenant.people.map(({ postId, postName }) => [postId, postName]))]
    .filter(([, name]) => name)
    .map(([id, name]) => ({ _id: String(id), name }))
