import dayjs from 'dayjs'
import type { UserRecord } from '../../src/core/client/records'
import type { ApplicantRecord } from '../../src/development/application_record'
import type { BranchRecord, PersonItem } from '../../src/organization/organization_record'

/** The demo tenant: an organisation tree of three levels and its people, the same at every start. */

export interface Branch extends BranchRecord {
  /** "0" for the top of the tree. */
  parentId: string
  pname: string
  hasChild: boolean
  /** 3 committee, 4 general branch, 5 branch. */
  bumenTypeId: string
  upperCaseSpell: string
}

/** Someone as the server knows them; `userRecord` leaves out what the app may not see. */
export interface Person extends ApplicantRecord, Omit<PersonItem, 'duty'> {
  password: string
  /** Holds every role that the server knows. */
  officer: boolean
  upperCaseSpell: string
  avatar: string
  gender: number
  age: number
  birthday: string
  volk: string
  education: string
  educationno: number
  postName: string
  postId: number
  postOrganization: number
  /** The post at work in words. */
  oneJob: string
  userID: string
  type: number
  /** The organisation that someone belongs to in each system. */
  bumenId: string
  bumenName: string
  partyBumenId?: string
  partyBumenName: string
  organizationId?: string
  organizationName?: string
  youthOrganizationId?: string
  youthOrganizationName?: string
  tenantId: string
  tenantName: string
  edition: number
  valid: number
  pub: number
  isrec: number
  address: string
  nativeAddress: string
  regParty: string
}

export interface Tenant {
  _id: string
  name: string
  branches: Branch[]
  people: readonly Person[]
  /** Those who were there when this server began: whatever was done before is theirs. */
  firstPeople: readonly Person[]
  branch(id: string): Branch | undefined
  person(id: string): Person | undefined
  /** Whose phone number it is. */
  account(phone: string): Person | undefined
  /** The branches directly below one; "0" stands above the top. */
  below(id: string): Branch[]
  /** The people standing directly in a branch. */
  members(id: string): Person[]
  join(person: Person): void
  newId(): string
}

export const password = 'demo1234'

const root = ['中共江岸集团委员会', 'JA']
// General branches with their letter keys, each followed by its branches.
const tree: [string, string, [string, string][]][] = [
  [
    '机关党总支',
    'JG',
    [
      ['办公室党支部', 'BG'],
      ['组织人事党支部', 'ZZ'],
      ['财务党支部', 'CW'],
      ['审计法务党支部', 'SJ'],
    ],
  ],
  [
    '港务党总支',
    'GW',
    [
      ['装卸一队党支部', 'ZX'],
      ['装卸二队党支部', 'ZX'],
      ['调度中心党支部', 'DD'],
      ['拖轮党支部', 'TL'],
    ],
  ],
  [
    '工程党总支',
    'GC',
    [
      ['设计院党支部', 'SJ'],
      ['第一项目部党支部', 'DY'],
      ['第二项目部党支部', 'DE'],
      ['质量安全党支部', 'ZL'],
    ],
  ],
  [
    '物流党总支',
    'WL',
    [
      ['仓储党支部', 'CC'],
      ['运输车队党支部', 'YS'],
      ['报关党支部', 'BG'],
      ['客户服务党支部', 'KH'],
    ],
  ],
  [
    '科技党总支',
    'KJ',
    [
      ['软件研发党支部', 'RJ'],
      ['数据中心党支部', 'SJ'],
      ['自动化党支部', 'ZD'],
      ['信息安全党支部', 'XX'],
    ],
  ],
  [
    '后勤党总支',
    'HQ',
    [
      ['食堂党支部', 'ST'],
      ['物业党支部', 'WY'],
      ['离退休第一党支部', 'LT'],
      ['离退休第二党支部', 'LT'],
    ],
  ],
]

const surnames =
  'W王L李Z张L刘C陈Y杨H黄Z赵W吴Z周X徐S孙M马Z朱H胡G郭H何L林G高L罗Z郑L梁X谢S宋T唐X许H韩D邓F冯C曹P彭Z曾X肖T田D董P潘Y袁C蔡J蒋Y余D杜Y叶C程W魏S苏L吕D丁R任L卢Y姚S沈Z钟'
const given =
  'W伟F芳M敏J静L丽Q强L磊Y洋Y艳Y勇J军J杰T涛M明C超X霞P平G刚G桂H华W文H辉L玲J建G国J佳X鑫B波N宁B斌Y宇H浩K凯X雪F峰M梅H红L兰Y云C晨R瑞Q琪Z志X晓'
const volks = ['汉族', '汉族', '汉族', '汉族', '汉族', '汉族', '回族', '土家族', '苗族', '满族']
const educations = ['博士研究生', '硕士研究生', '本科', '专科', '高中及以下']
const posts = ['业务主管', '工程师', '调度员', '会计', '技术员', '班组长', '科员', '高级工程师', '安全员', '项目经理']
const jobs = ['管理岗位', '技术岗位', '技能岗位']
const places = ['湖北武汉', '湖南长沙', '江西九江', '安徽芜湖', '江苏南京', '河南信阳', '四川宜宾', '重庆万州']

/** People that a newcomer signs in as; they stand in the first branches of the tree. */
const accounts: Partial<Person>[] = [
  {
    phone: '13800000001',
    name: '陈建国',
    upperCaseSpell: 'CJG',
    edition: 1,
    officer: true,
    type: 4,
    isrec: 1,
    postName: '党委委员',
  },
  {
    phone: '13800000002',
    name: '刘晓梅',
    upperCaseSpell: 'LXM',
    edition: 1,
    type: 3,
    gender: 1,
    postName: '会计',
    regParty: '',
  },
  {
    phone: '13800000003',
    name: '周志强',
    upperCaseSpell: 'ZZQ',
    edition: 2,
    officer: true,
    type: 4,
    isrec: 1,
    postName: '支部书记',
  },
  { phone: '13800000004', name: '林雪', upperCaseSpell: 'LX', edition: 2, type: 3, gender: 1, postName: '工程师' },
  {
    phone: '13800000005',
    name: '何晨',
    upperCaseSpell: 'HC',
    edition: 2,
    type: 0,
    pub: 1,
    bumenId: '',
    bumenName: '',
    partyBumenName: '',
  },
  {
    phone: '13800000006',
    name: '马瑞',
    upperCaseSpell: 'MR',
    edition: 1,
    type: 3,
    valid: -1,
    postName: '技术员',
    regParty: '',
  },
]

/** More to sign in as, activists and development objects: phone, branch, edition, type. */
const onTheWay = [
  ['13700000001', 0, 1, 1],
  ['13700000002', 16, 2, 2],
  ['13700000003', 0, 1, 2],
] as const

export interface TenantSize {
  /** How many people stand in the first branch besides the usual ones. */
  crowd?: number
}

export function createTenant({ crowd = 0 }: TenantSize = {}): Tenant {
  const branches: Branch[] = []
  const people: Person[] = []
  const tenantId = '1001'
  const random = dice(20260701)
  const pick = <T>(list: readonly T[]): T => list[Math.floor(random() * list.length)]
  // Some have joined the party on this day of a year.
  const today = dayjs().format('MM-DD')
  const pair = (pairs: string) => {
    const at = Math.floor(random() * (pairs.length / 2)) * 2
    return [pairs[at], pairs[at + 1]]
  }

  function addBranch(name: string, upperCaseSpell: string, parent: Branch | null, kind: string): Branch {
    const branch = {
      _id: String(2000 + branches.length + 1),
      name,
      parentId: parent?._id ?? '0',
      pname: parent?.name ?? '',
      hasChild: kind !== '5',
      bumenTypeId: kind,
      upperCaseSpell,
    }
    branches.push(branch)
    return branch
  }

  function addPerson(branch: Branch, known: Partial<Person> = {}): Person {
    const number = people.length + 1
    const gender = random() < 0.62 ? 0 : 1
    const [letter, surname] = pair(surnames)
    const names = Array.from({ length: random() < 0.7 ? 2 : 1 }, () => pair(given))
    const age =
      22 +
      Math.floor(random() * (branch.name.startsWith('离退休') ? 12 : 37)) +
      (branch.name.startsWith('离退休') ? 38 : 0)
    const birthday = `${2026 - age}-${two(1 + random() * 12)}-${two(1 + random() * 28)}`
    const education = Math.min(Math.floor(random() * random() * 6) + 1, 5)
    const type = random() < 0.72 ? 4 : pick([0, 1, 2, 3, 5, 6])
    const person: Person = {
      _id: String(30000 + number),
      name: surname + names.map(name => name[1]).join(''),
      upperCaseSpell: letter + names.map(name => name[0]).join(''),
      phone: `139${String(number).padStart(8, '0')}`,
      password,
      avatar: number % 5 ? `7${30000 + number}` : '',
      gender,
      age,
      birthday,
      volk: pick(volks),
      education: educations[education - 1],
      educationno: education,
      postName: pick(posts),
      postId: 1 + Math.floor(random() * 3),
      postOrganization: 1 + Math.floor(random() * 3),
      userID: `420102${birthday.replaceAll('-', '')}${String(number).padStart(3, '0').slice(-3)}X`,
      type,
      bumenId: branch._id,
      bumenName: branch.name,
      partyBumenName: branch.name,
      tenantId,
      tenantName: '江岸集团',
      edition: number % 2 ? 1 : 2,
      valid: 1,
      pub: 0,
      isrec: 0,
      address: `武汉市江岸区沿江大道${100 + number}号`,
      nativeAddress: pick(places),
      organizationName: `${branch.name.replace(/党.*/, '')}工会`,
      youthOrganizationName: age <= 35 ? `${branch.name.replace(/党.*/, '')}团支部` : '',
      regParty:
        type === 4
          ? `${Math.min(2026 - age + 24 + Math.floor(random() * 6), 2025)}-${number % 38 === 7 ? today : '07-01'}`
          : '',
      officer: false,
      oneJob: '',
      ...known,
    }
    person.oneJob = jobs[person.postId - 1]
    people.push(person)
    return person
  }

  const top = addBranch(root[0], root[1], null, '3')
  const leaves = tree.flatMap(([name, spell, below]) => {
    const general = addBranch(name, spell, top, '4')
    return below.map(([branch, key]) => addBranch(branch, key, general, '5'))
  })
  // The classic accounts share one branch, the revised ones another.
  for (const account of accounts) addPerson(account.edition === 1 ? leaves[0] : leaves[16], { gender: 0, ...account })
  for (let extra = 0; extra < crowd; extra++) addPerson(leaves[0])
  for (const leaf of leaves) {
    const size = 13 + Math.floor(random() * 8)
    for (let seat = 0; seat < size; seat++) {
      const secretary = seat === 0 && !people.some(person => person.bumenId === leaf._id && person.isrec)
      addPerson(leaf, secretary ? { isrec: 1, type: 4, postName: '支部书记' } : {})
    }
  }
  for (const [phone, leaf, edition, type] of onTheWay) {
    const fits = (person: Person) =>
      person.bumenId === leaves[leaf]._id && person.edition === edition && person.type < 3 && person.phone[2] === '9'
    Object.assign(people.find(fits)!, { phone, type })
  }
  people.sort((a, b) => a.upperCaseSpell.localeCompare(b.upperCaseSpell, 'en') || Number(a._id) - Number(b._id))

  const byId = new Map(people.map(person => [person._id, person]))
  let lastId = 500_000
  return {
    _id: tenantId,
    name: '江岸集团',
    branches,
    people,
    firstPeople: [...people],
    branch: id => branches.find(branch => branch._id === id),
    person: id => byId.get(id),
    account: phone => people.find(person => person.phone === phone),
    below: id => branches.filter(branch => branch.parentId === id),
    members: id => people.filter(person => person.bumenId === id),
    join(person) {
      people.push(person)
      byId.set(person._id, person)
    },
    newId: () => String(++lastId),
  }
}

/** Someone who registered without the organisation's doing: a person of the tenant who belongs to no branch yet. */
export function newcomer(tenant: Tenant, phone: string, name: string, password: string): Person {
  const none = {
    avatar: '',
    birthday: '',
    volk: '',
    education: '',
    postName: '',
    userID: '',
    address: '',
    oneJob: '',
    regParty: '',
  }
  const nowhere = { bumenId: '', bumenName: '', partyBumenName: '', nativeAddress: '', upperCaseSpell: '' }
  const codes = { gender: 0, age: 0, educationno: 0, postId: 0, postOrganization: 0, type: 0, isrec: 0 }
  const { _id: tenantId, name: tenantName } = tenant
  const account = { _id: tenant.newId(), phone, name, password, tenantId, tenantName, edition: 2, valid: 1, pub: 1 }
  return { ...none, ...nowhere, ...codes, ...account, officer: false }
}

/** A person as the app may see them. */
export function userRecord({ password: _, officer: __, ...record }: Person): UserRecord {
  return record
}

/** Full and probationary members of the party. */
export const isMember = ({ type }: Pick<Person, 'type'>) => type === 3 || type === 4

export const two = (number: number) => String(Math.floor(number)).padStart(2, '0')

/** The same numbers in the same order at every start. */
export function dice(seed: number): () => number {
  let state = seed
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296
  }
}
