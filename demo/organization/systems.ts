import type { BranchRecord, BranchTree, PersonItem, SubtreeAnswer } from '../../src/organization/organization_record'
import { type Endpoints, Refusal, result } from '../answers'
import type { Branch, Person, Tenant } from '../tenant/tenant'
import { item, subtree } from './organization'

/** The same places of work stand in four organisation systems, each with names and people of its own. */

interface System {
  top: string
  /** Name of what stands between the top and the branches, and of a branch, made of its place of work. */
  middle: (place: string) => string
  branch: (place: string) => string
  belongs?: (person: Person) => boolean
}

const systems: Record<string, System> = {
  0: { top: '中共江岸集团委员会', middle: place => `${place}党总支`, branch: place => `${place}党支部` },
  1: { top: '江岸集团工会委员会', middle: place => `${place}分工会`, branch: place => `${place}工会小组` },
  2: {
    top: '共青团江岸集团委员会',
    middle: place => `${place}团总支`,
    branch: place => `${place}团支部`,
    belongs: ({ youthOrganizationName }) => !!youthOrganizationName,
  },
  3: {
    top: '江岸集团',
    middle: place => `${place}板块`,
    branch: place => (/[室队部院心堂]$/.test(place) ? place : `${place}部`),
  },
}

/** The whole tree of a system. Whoever leads a branch is filed under the one above it as well. */
function treeOf(tenant: Tenant, { top, middle, branch, belongs = () => true }: System): SubtreeAnswer {
  const [root] = tenant.below('0')
  const named = ({ _id, name, bumenTypeId }: Branch): BranchRecord => {
    const place = name.replace(/党.*/, '')
    return { _id, name: _id === root._id ? top : (bumenTypeId === '4' ? middle : branch)(place), bumenTypeId }
  }
  const bumen: BranchTree = {}
  const user: Record<string, PersonItem[]> = {}
  for (const place of subtree(tenant, root)) {
    const { _id } = place
    const below = tenant.below(_id)
    const leading = below.flatMap(({ _id }) => tenant.members(_id).filter(({ isrec }) => isrec))
    const people = [...leading, ...tenant.members(_id)].filter(belongs).map(item)
    if (below.length) bumen[_id] = below.map(named)
    if (people.length) user[_id] = people
  }
  return { url: named(root), bumen, user }
}

export const organizationSystems: Endpoints = {
  'zTreeData/queryAllBU'({ tenant, fields }) {
    const system = systems[fields.frameworkType]
    if (!system) throw new Refusal('没有找到这个组织体系')
    return result(treeOf(tenant, system))
  },
}
