/*
 * Shows up to three links, two of them only where the matching right equals 1, and hands the ids
 * it was opened with to the next window.
 */
import { Cell, CellGroup } from 'vant'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import type { AppealsParams } from './appeal_record'

/** Appeals to be decided on, for those who may, and the way to one's own. */
export default function AppealMenu() {
  const vek = useVek()
  // Takes the rights out so that they do not travel further; names is put back for the form alone.
  const { names, accept, examine, ...about } = vek.params<AppealsParams>() as AppealsParams
  // Returns a handler, because it is called while rendering. The type stands after about and so
  // replaces one that came with the parameters.
  const list = (type: AppealsParams['type'], id: string) => () =>
    vek.open('appealContent', id, { ...about, type } satisfies AppealsParams)
  const appeal = () => vek.open('appealForm', 'appeal', { ...about, names } satisfies AppealsParams)
  return (
    <Page title="申诉" ground>
      <CellGroup inset class="mt-3!">
        {same(accept, 1) && <Cell title="申诉受理" isLink onClick={list('0', 'accept')} />}
        {same(examine, 1) && <Cell title="申诉审核" isLink onClick={list('1', 'examine')} />}
        <Cell title="申诉" isLink onClick={appeal} />
      </CellGroup>
    </Page>
  )
}
