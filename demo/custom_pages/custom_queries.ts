/*
 * Answers a configurable query over the tenant's members, from its definition to the list and the
 * single record, and supplies the tree from which organisations or people are picked. Each field
 * has a reader for what is shown and one for the raw value, which may be the same. Fields and
 * conditions are joined under a query's id, and the query endpoints find them there before handing
 * over to the shared query functions.
 */
import { byId, type Call, collection, type Endpoints, Refusal, result } from '../answers'
import { subtree } from '../organization/organization'
import { detailsOf } from '../pictures/sample_files'
import { memberDetails } from '../tenant/member_details'
import { type Branch, isMember, type Person, type Tenant } from '../tenant/tenant'
import { monthlyFee } from '../transfer/fees'
import {
  above,
  answer,
  choices,
  definitionOf,
  type FieldQuery,
  type QueryField,
  recordOf,
  whether,
  within,
} from './field_queries'

/**
 * The call is passed along because some fields need its origin for file addresses or its tenant to
 * look up others.
 */
type Read = (person: Person, call: Call) => unknown

/**
 * Sample values hang on the id, so a person has the same ones on each request.
 */
const every = ({ _id }: Person, step: number) => Number(_id) % step === 0
const skills = ['写作', '摄影', '主持', '急救', '编程', '书法']
/**
 * Gives one or two skills: an id that divides by four gets the first and fifth, while a remainder
 * of 1 gets just the fourth.
 */
const skillsOf = ({ _id }: Person) => skills.filter((_, at) => (Number(_id) + at) % 4 === 0)
/**
 * Ids that divide by three have no files, a remainder of 1 leaves the last two and a remainder of
 * 2 just the last.
 */
const filesOf = (person: Person) =>
  every(person, 3) ? [] : ['培训证明', '技能证书', '荣誉证书'].slice(Number(person._id) % 3).map(detailsOf)
const picturesOf = (person: Person) => (every(person, 4) || !person.avatar ? [] : [person.avatar, 'seats.png'])
const isModel = (person: Person) => every(person, 6)

/** Who spoke for each member at admission: the next one of the branch. */
const introducers = collection(tenant => {
  const ofBranch = tenant.branches.map(({ _id }) => tenant.members(_id).filter(isMember))
  // The remainder closes the circle, so the last member of a branch gets the first. People who
  // aren't members are not in the map and have no introducer.
  return new Map(ofBranch.flatMap(list => list.map(({ _id }, at) => [_id, list[(at + 1) % list.length]])))
})
const introducer = ({ _id }: Person, tenant: Tenant) => introducers(tenant).get(_id)

const bio = (person: Person) => memberDetails(person).bio

/** One field of every type. */
const table: [fileName: string, fileDisplayName: string, shown: Read, raw?: Read][] = [
  ['xingMing', '姓名', ({ name }) => name],
  ['nianLing', '年龄', ({ age }) => age],
  ['gongHao', '工号', ({ _id }) => Number(`2010${_id}`)],
  ['dangFei', '月缴党费', person => (isMember(person) ? monthlyFee(person).payable : '')],
  ['ruDangRiQi', '入党日期', ({ regParty }) => regParty],
  ['xingBie', '性别', ({ gender }) => (gender ? '女' : '男')],
  ['teChang', '特长', person => skillsOf(person).join('、')],
  ['jianJie', '个人简介', person => bio(person) && `<p>${bio(person)}</p>`],
  ['pingFen', '年度评分', ({ _id }) => Number(_id) % 6],
  [
    'zhengShu',
    '证书材料',
    (person, { origin }) => filesOf(person).map(([id, name]) => ({ name, url: `${origin}files/${id}` })),
    person => filesOf(person).length,
  ],
  [
    'zhaoPian',
    '活动照片',
    (person, { origin }) => picturesOf(person).map(id => ({ url: `${origin}files/${id}` })),
    person => picturesOf(person).length,
  ],
  [
    'jieShaoRen',
    '入党介绍人',
    (person, { tenant }) => {
      const other = introducer(person, tenant)
      // Without an introducer this stays undefined. The raw reader gives the id instead of this
      // markup, as the name alone need not be unique.
      return other && `<strong>${other.name}</strong>（${other.bumenName}）`
    },
    (person, { tenant }) => introducer(person, tenant)?._id,
  ],
  [
    'zuZhi',
    '所在组织',
    ({ bumenName }) => bumenName,
    ({ bumenId }, { tenant }) => above(tenant, tenant.branch(bumenId)).map(({ _id }) => _id),
  ],
  ['xianFengGang', '先锋岗', person => (isModel(person) ? '是' : '否')],
  ['xueLi', '学历', ({ education }) => education],
]
/**
 * The position in the table becomes the field's type, 0 for 姓名 and 3 for 月缴党费, so a row put in
 * between changes the type of all that follow. A row without a raw reader uses the shown value for
 * both.
 */
const fields = table.map(
  ([fileName, fileDisplayName, shown, raw = shown], fileType): QueryField<Person> => ({
    fileName,
    fileDisplayName,
    fileType,
    shown,
    raw,
  }),
)

/**
 * Each entry names how to compare, then the field by its `fileName` in the table, then what can be
 * chosen, if that is limited.
 */
const conditions: FieldQuery<Person>['conditions'] = [
  ['include', 'xingMing'],
  ['include', 'zuZhi', within('2001')],
  ['precise', 'xingBie', choices('男', '女')],
  ['scope', 'nianLing'],
  ['scope', 'ruDangRiQi'],
  ['precise', 'xueLi', choices('博士研究生', '硕士研究生', '本科', '专科')],
  ['include', 'teChang', choices(...skills)],
  ['precise', 'xianFengGang', choices('是', '否')],
  ['include', 'jieShaoRen', within('2002', '2007')],
  ['precise', 'gongHao'],
  ['scope', 'dangFei'],
  ['precise', 'pingFen'],
  ['include', 'jianJie'],
  ['exists', 'zhengShu', whether],
  ['number', 'zhaoPian'],
]

/**
 * The key is the id that the 人员查询 button of the custom pages carries. `listed` names fields by
 * `fileName`, so renaming one in the table must be repeated here.
 */
const queries: Record<string, FieldQuery<Person>> = {
  9001: { fields, conditions, listed: ['xingMing', 'zuZhi', 'ruDangRiQi', 'pingFen'] },
}

const members = ({ people }: Tenant) => people.filter(isMember)

function queryOf({ fields }: Call): FieldQuery<Person> {
  const found = queries[fields.customQueryId]
  if (!found) throw new Refusal('没有找到这个查询，请联系管理员')
  return found
}

export const customQueries: Endpoints = {
  'customQuery/getAPPShowFieldAndCondition': call => result(definitionOf(queryOf(call))),
  'customQuery/customQueryData': call => answer(queryOf(call), members(call.tenant), ({ name }) => name, call),
  'customQuery/customQueryDataById'(call) {
    // Searched among members only, so the id of anyone else is refused like an unknown one.
    const person = byId(members(call.tenant), call.fields.id, '没有找到这条记录')
    return result(recordOf(queryOf(call), person, person.name, call))
  },
  /** The tree of organisations within a scope; with people in it, only they can be chosen. */
  'zTreeData/getUserOrOrganizationTreeByUserScope'({ tenant, fields }) {
    const withPeople = fields.type === '1'
    // The scope is a list of ids with commas between them; ids without a branch are dropped.
    const tops = (fields.userScope ?? '').split(',').flatMap(id => tenant.branch(id) ?? [])
    // With people in the tree a branch can't be ticked, while the nodes of the people lack that
    // mark.
    const node = ({ _id: id, parentId: pId, name, bumenTypeId }: Branch) =>
      withPeople ? { id, pId, name, chkDisabled: true } : { id, pId, name, bumenTypeId }
    const below = tops
      .flatMap(top => subtree(tenant, top))
      .map(({ _id }) => {
        // Just those who belong directly to this branch; members of lower branches appear under
        // their own.
        const people = withPeople ? members(tenant).filter(({ bumenId }) => bumenId === _id) : []
        return [_id, [...tenant.below(_id).map(node), ...people.map(({ _id: id, name }) => ({ id, pId: _id, name }))]]
      })
      .filter(([, nodes]) => nodes.length)
    // The tree is keyed by parent: 0 holds the tops, and each branch id holds its lower branches
    // followed by its people. A branch with neither has no key.
    return result({ tree: { 0: tops.map(node), ...Object.fromEntries(below) }, bumen: {} })
  },
}
