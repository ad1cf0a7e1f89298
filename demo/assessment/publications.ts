/*
 * Answers the demo's requests for published evaluation results and for appeals against them.
 * Publications are derived from the evaluations on each call and share their ids, so scores come
 * straight from measured, quotaScore and totals. Appeals are stored per tenant and start with a
 * few samples. A new one enters in state 0, and dealAppeal takes it through at most two decisions,
 * telling whoever filed it after each.
 */
import dayjs from 'dayjs'
import {
  type Appeal,
  appealStates,
  type Publication,
  type PublishedResult,
} from '../../src/assessment/appeals/appeal_record'
import { byId, collection, type Endpoints, filter, needFields, page, Refusal, result } from '../answers'
import { notifyPerson } from '../phone/phones'
import type { Tenant } from '../tenant/tenant'
import { sum } from './assessments'
import { evaluations, measured, members, quotaScore, totals } from './evaluations'

interface Published extends Publication {
  /**
   * 1 once the evaluation is over, otherwise 0. Those with checkType 2 are listed even with 0.
   */
  publish: number
  functionCategoryId: string
}

/** What has been evaluated is published for some days. */
const publications = (tenant: Tenant): Published[] =>
  evaluations(tenant)
    .filter(({ finishState, checkType }) => finishState === 2 || checkType === 2)
    .map(({ _id, name, finishState, functionCategoryId }, at) => ({
      _id,
      name,
      functionCategoryId,
      publish: Number(finishState === 2),
      startTime: dayjs().subtract(3, 'day').format('YYYY-MM-DD 08:00:00'),
      endTime: dayjs()
        .add(7 + at, 'day')
        .format('YYYY-MM-DD 18:00:00'),
      contactName: '陈建国',
      contactPhone: '027-82000001',
    }))

interface Filed extends Appeal {
  functionCategoryId: string
  assessStatisticsId: string
  userId: string
}

/**
 * Counts whole days back; without an argument it gives the present, as used for decisions.
 */
const time = (ago = 0) => dayjs().subtract(ago, 'day').format('YYYY-MM-DD HH:mm')

export const appeals = collection((tenant): Filed[] => {
  // One finished evaluation serves all samples. It has to exist, since its fields are read for
  // each person below.
  const [first] = publications(tenant).filter(({ publish }) => publish)
  const texts = [
    '志愿服务次数统计有误，请核实。',
    '上半年的学习学时没有计入。',
    '对考核结果有异议，申请复核。',
    '加分项遗漏了一次竞赛获奖。',
  ]
  // Cut to the number of texts so that each person has one; a smaller department gives fewer
  // appeals.
  const people = members(tenant, tenant.account('13800000001')?.bumenId ?? '').slice(0, texts.length)
  // The position doubles as the state, so four members show states 0 to 3. Spreading 0 or false
  // adds nothing: the first appeal has no acceptance, the third alone has a reason and the fourth
  // alone an examination.
  return people.map((person, at) => ({
    _id: tenant.newId(),
    userId: person._id,
    userName: person.name,
    adviceContent: texts[at],
    state: at,
    assessStatisticsId: first._id,
    assessStatisticsName: first.name,
    functionCategoryId: first.functionCategoryId,
    ...(at && { acceptUserName: '陈建国', acceptTime: time(2) }),
    ...(at === 2 && { refuseReason: '材料不足，请补充说明。' }),
    ...(at === 3 && { examineUserName: '陈建国', examineTime: time(1) }),
  }))
})

export const publicationEndpoints: Endpoints = {
  'assessStatistics/query': ({ tenant, fields }) => result(page(filter(publications(tenant), fields), fields)),
  'assessStatisticsClass/queryClass'({ tenant, fields }) {
    const { _id } = byId(publications(tenant), fields.assessStatisticsId)
    return result(
      measured(_id)
        .classes.filter(({ parentId }) => parentId === '0')
        .map(({ _id, name }) => ({ _id, name })),
    )
  },
  'assessStatistics/getResultScore'({ tenant, user, fields }) {
    const { _id } = byId(publications(tenant), fields.assessStatisticsId)
    // Always found, because a publication takes its id from an evaluation.
    const found = evaluations(tenant).find(evaluation => evaluation._id === _id)!
    const { classes, quotas } = measured(_id)
    const tops = classes.filter(({ parentId }) => parentId === '0')
    // The whole department is sorted before paging, so that ranks count all its members and not
    // those of one page.
    const ranked = members(tenant, user.bumenId)
      .map(person => ({ person, ...totals(tenant, found, person._id) }))
      .sort((a, b) => b.totalScore - a.totalScore)
    return page(ranked, fields, ({ person, totalScore, result }): PublishedResult => {
      // A criterion's id begins with that of its top class: eq1 takes in eq111, eq112 and eq12.
      // This needs top numbers of which none begins another, as 1 would begin 10.
      const scoreOf = (top: string) =>
        sum(
          quotas.filter(quota => quota._id.startsWith(top)).map(quota => quotaScore(tenant, found, person._id, quota)),
        )
      // The rank is the place of the first equal total, so totals of 95, 90, 90 and 80 rank 1, 2,
      // 2 and 4.
      return {
        objectName: person.name,
        organizationName: person.bumenName,
        score: totalScore,
        result,
        rank: ranked.findIndex(other => other.totalScore === totalScore) + 1,
        detailScoreMap: Object.fromEntries(tops.map(({ _id }) => [_id, scoreOf(_id)])),
      }
    })
  },

  'demo/partyCheckAppeal/rightControl': ({ user }) =>
    result({ accept: String(Number(user.officer)), examine: String(Number(user.officer)) }),
  'demo/partyCheckAppeal/queryAdmin'({ tenant, user, fields }) {
    if (!user.officer) throw new Refusal('没有处理申诉的权限')
    // The field does not hold a state, but which of the two lists is asked for.
    const { state: list, ...others } = fields
    // List '0' holds all appeals; any other value leaves out those still in state 0.
    const all = filter(appeals(tenant), others).filter(({ state }) => list === '0' || Number(state) > 0)
    return result(page(all, fields))
  },
  'demo/partyCheckAppeal/queryById'({ tenant, user, fields }) {
    const appeal = byId(appeals(tenant), fields.appealId)
    // Besides officers, only the person who filed an appeal may read it.
    if (!user.officer && appeal.userId !== user._id) throw new Refusal('没有查看该申诉的权限')
    return result(appeal)
  },
  'demo/partyCheckAppeal/upsert'({ tenant, user, fields }) {
    needFields(fields, ['adviceContent'], '请输入内容')
    // Name and category are copied from the publication, not taken from the request.
    const { _id, name, functionCategoryId } = byId(publications(tenant), fields.assessStatisticsId)
    // Put in front, so the newest appeal comes first.
    appeals(tenant).unshift({
      _id: tenant.newId(),
      userId: user._id,
      userName: user.name,
      adviceContent: fields.adviceContent,
      state: 0,
      assessStatisticsId: _id,
      assessStatisticsName: name,
      functionCategoryId,
    })
    return { success: true, message: '申诉提交成功' }
  },
  'demo/partyCheckAppeal/dealAppeal'({ tenant, user, fields }) {
    if (!user.officer) throw new Refusal('没有处理申诉的权限')
    const appeal = byId(appeals(tenant), fields.appealId)
    const next = Number(fields.state)
    const now = Number(appeal.state)
    // State 0 may go to 1 or 2, and 1 or 2 may go on to 3 or 4. Anything else is refused, such as
    // 0 to 3 or a second decision after 3, so two officers cannot both take the same step.
    const isAcceptance = now === 0 && [1, 2].includes(next)
    if (!isAcceptance && !([1, 2].includes(now) && [3, 4].includes(next)))
      throw new Refusal('该申诉已处理，请刷新后查看')
    // The stored appeal is changed in place. The reason is written each time, so a decision sent
    // without one clears an earlier one.
    Object.assign(appeal, {
      state: next,
      refuseReason: fields.refuseReason,
      ...(isAcceptance
        ? { acceptUserName: user.name, acceptTime: time() }
        : { examineUserName: user.name, examineTime: time() }),
    })
    const text = `您对“${appeal.assessStatisticsName}”的申诉：${appealStates[next].text}`
    notifyPerson(tenant, appeal.userId, { type: '900', typeId: appeal._id, title: '申诉处理结果', text })
    return { success: true, message: '处理成功' }
  },
}
