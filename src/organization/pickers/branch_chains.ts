import type { DataResult } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import { findWindow, type Params } from '../../platform/windows/windows'
import type { BranchRecord, ChainParams } from '../organization_record'

/** A page of a chain of windows that leads down the organisation tree, one level a window. */
export interface BranchChain {
  title?: string
  /** Begins at the top of what the user may act for, by the role in `actCode`; the others list what `parentId` holds. */
  byRole?: boolean
  /** The page of the next level. */
  next: string
  /** What the next level gets besides its branch. */
  passes?: (params: ChainParams, branch: BranchRecord) => ChainParams
  /** The event that carries a choice up the chain; each window hands it on and closes. */
  event?: string
  /** The function that closes the chain, run from window to window. */
  closing?: string
  /** A branch with others below it can be chosen as well: its name chooses it, the arrow leads down. */
  any?: true
  /** What becomes of a tapped branch that has no others below it, or of any that is chosen. */
  leaf: (vek: Vek, branch: BranchRecord) => void
  /**
   * What a first level without branches does: the user's own branch takes their place, or something else happens, which
   * tells once it is certain that there are none.
   */
  none?: 'own branch' | ((vek: Vek, certain: () => void) => void)
}

const choose = (event: string, detail: (branch: BranchRecord) => Params): Pick<BranchChain, 'event' | 'leaf'> => ({
  event,
  leaf(vek, branch) {
    vek.window.opener?.fire(event, detail(branch))
    vek.closeMe()
  },
})

const transferTarget: BranchChain = {
  next: 'bumenList.html',
  ...choose('toNames', ({ _id: id, name }) => ({ id, name })),
}

const forbidden: BranchChain['none'] = (vek, certain) => {
  certain()
  vek.alert('你的权限查询不到部门！')
}

const transferTargetByRole: BranchChain = { ...transferTarget, byRole: true, none: forbidden }

/** A tenant without branches is one itself. */
const tenantItself =
  (take: BranchChain['leaf']): BranchChain['none'] =>
  (vek, certain) =>
    vek.ajax<DataResult<BranchRecord>>('manage/bumen/findTenant', { parentId: 0 }, answer => {
      if (answer === null) return
      certain()
      if (answer.success === true && answer.data?._id) take(vek, answer.data)
      else vek.alert('信息获取异常！')
    })

/** Where somebody applies for membership. */
const developmentLeaf: BranchChain = { ...transferTarget, none: tenantItself(transferTarget.leaf) }

const development: BranchChain = { ...transferTarget, next: 'bumenList1.html', any: true }

const developmentByRole: BranchChain = { ...development, byRole: true, none: forbidden }

const simpleTransferTarget: BranchChain = {
  next: 'bumenList.html',
  closing: 'closeMePrent',
  leaf(vek, { _id, name }) {
    findWindow('transferApplication.html')?.run('setBum', String(_id), name)
    vek.window.run('closeMePrent')
  },
}

const publisher: BranchChain = {
  next: 'abumCodeList.html',
  ...choose('toBumen', ({ _id: bumenId, name: bumenName }) => ({ bumenId, bumenName })),
}

const publisherByRole: BranchChain = { ...publisher, byRole: true, none: 'own branch' }

const chosenSoFar = ({ ids, names }: ChainParams) => ({ ids, names })

const recipients: BranchChain = {
  next: 'bumCodeList.html',
  passes: chosenSoFar,
  event: 'toNames',
  leaf: (vek, { _id: bumenId }) =>
    vek.open('person-List-select.html', { bumenId, ...chosenSoFar(vek.params<ChainParams>()) } satisfies ChainParams),
}

const recipientsByRole: BranchChain = { ...recipients, byRole: true, none: 'own branch' }

const recipientsFromTop: BranchChain = { ...recipients, next: 'bumenList.html' }

const visit = (vek: Vek, { _id: bumenId }: Pick<BranchRecord, '_id'>) =>
  vek.open('../mine/bumenMine.html', 'bumenMine.html', { bumenId })

const directory: BranchChain = { next: 'bumCodeList.html', leaf: visit }

const directoryByRole: BranchChain = { ...directory, byRole: true, none: 'own branch' }

const branchNews: BranchChain = {
  title: '支部动态',
  next: 'bumenList.html',
  leaf: visit,
  none: tenantItself(visit),
}

/** Ends in the application of somebody who belongs to no branch yet. */
const application: BranchChain = {
  title: '选择支部',
  next: 'rebmList.html',
  passes: (_, { name: title }) => ({ title }),
  closing: 'applied',
  leaf: (vek, { _id: bumenId, name: bumenName }) =>
    vek.open('rebmform.html', { bumenId, bumenName } satisfies ChainParams),
}

export const branchChains = {
  transferTarget,
  transferTargetByRole,
  simpleTransferTarget,
  developmentLeaf,
  development,
  developmentByRole,
  publisher,
  publisherByRole,
  recipients,
  recipientsByRole,
  recipientsFromTop,
  directory,
  directoryByRole,
  branchNews,
  application,
}
