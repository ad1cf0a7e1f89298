import dayjs from 'dayjs'
import type { UserRecord } from '../../src/core/client/records'
import type { ApplicantRecord } from '../../src/development/application_record'
import type { BranchRecord, PersonItem } from '../../src/organization/organization_record'
import { initials } from './spelling'
import {
  accounts,
  educations,
  given,
  jobs,
  leadingPosts,
  onTheWay,
  password,
  places,
  posts,
  root,
  surnames,
  tree,
  volks,
} from './tenant_seeds'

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
  const year = dayjs().year()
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
    const birthday = `${year - age}-${two(1 + random() * 12)}-${two(1 + random() * 28)}`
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
      postId: 0,
      oneJob: pick(jobs),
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
          ? `${Math.min(year - age + 24 + Math.floor(random() * 6), year - 1)}-${number % 38 === 7 ? today : '07-01'}`
          : '',
      officer: false,
      ...known,
    }
    person.postId = [...posts, ...leadingPosts].indexOf(person.postName) + 1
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
    const there = people.filter(
      person => person.bumenId === leaves[leaf]._id && person.phone[2] === '9' && !person.isrec,
    )
    const onWay = there.filter(person => person.type < 3)
    const person = onWay.find(person => person.edition === edition) ?? onWay[0] ?? there[0]
    Object.assign(person, { phone, edition, type, regParty: '' })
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
  const nowhere = { bumenId: '', bumenName: '', partyBumenName: '', nativeAddress: '', upperCaseSpell: initials(name) }
  const codes = { gender: 0, age: 0, educationno: 0, postId: 0, postOrganization: 0, type: 0, isrec: 0 }
  const { _id: tenantId, name: tenantName } = tenant
  const account = { _id: tenant.newId(), phone, name, password, tenantId, tenantName, edition: 2, valid: 1, pub: 1 }
  return { ...none, ...nowhere, ...codes, ...account, officer: false }
}

/** A new name may stand under another letter. */
export function rename(person: Person, name: string): void {
  if (name !== person.name) Object.assign(person, { name, upperCaseSpell: initials(name) })
}

/** From now on somebody belongs to this branch, or to none, wherever the app asks; nobody stays secretary in another. */
export function moveTo(person: Person, branch?: Branch): void {
  const { _id = '', name = '' } = branch ?? {}
  if (person.bumenId === _id) return
  Object.assign(person, { bumenId: _id, bumenName: name, partyBumenName: name, isrec: 0, pub: branch ? 0 : 1 })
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
