/*
 * Draws a tab for all banks and one for each loaded classification; a click loads the banks anew
 * through the composer.
 */
import { textOf } from '../../core/client/texts'
import type { Composer } from './composer'

/** All banks, or those of one classification; seven tabs are in view. */
export function ClassificationTabs({ composer }: { composer: Composer }) {
  const { classifications, banks, classQuestionBank } = composer
  // The first tab has no id, which equals the `classification` of a load for all banks, so that
  // tab is marked at the start.
  const tabs = [{ _id: undefined, name: '全部' }, ...(classifications.answer ?? [])]
  return (
    <nav class="tabs" aria-label="题库分类">
      {tabs.map(({ _id, name }) => (
        <button
          key={_id ?? ''}
          type="button"
          class="tab"
          title={textOf(name)}
          aria-current={banks.asked?.classification === _id}
          onClick={() => classQuestionBank(_id)}
        >
          {textOf(name)}
        </button>
      ))}
    </nav>
  )
}
