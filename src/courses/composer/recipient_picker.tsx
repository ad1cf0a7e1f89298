/*
 * Fills a read-only field with people picked from a tree in a dialog. A click loads the tree, and
 * only its arrival opens the dialog, so a failed request leaves it closed and offers a retry
 * through the notice bar. Ticks and unfolded branches live here while the dialog is used; the
 * parent hears of a choice only on confirmation, as a list of people.
 */
import { VList } from 'virtua/vue'
import { defineComponent, reactive, shallowRef } from 'vue'
import { textOf } from '../../core/client/texts'
import { Modal } from './modal'
import { readRecipients } from './office'
import { useOfficeAnswer } from './office_answer'
import { openNodes, peopleIn, type RecipientNode, type Recipients, recipientTree } from './recipient_tree'

interface Props {
  /** The names of those who are chosen. */
  value: string
  onChoose: (people: RecipientNode[]) => void
}

/** A field that is filled from the tree of branches and people. */
export const RecipientPicker = defineComponent((props: Props) => {
  const open = shallowRef(false)
  // Holds the ids of people only. A branch's box is worked out from the people below it, so the
  // size of this set is the number of people chosen.
  const ticked = reactive(new Set<string>())
  // Holds the tree numbers of open branches, which is what openNodes looks up.
  const unfolded = reactive(new Set<string>())
  const tree = useOfficeAnswer(
    async (_: object) => recipientTree(await readRecipients()),
    roots => {
      // Each opening starts with no ticks and only the top level unfolded. Earlier recipients are
      // not ticked again, so confirming replaces them and doesn't add to them.
      ticked.clear()
      unfolded.clear()
      for (const { number } of roots) unfolded.add(number)
      open.value = true
    },
  )
  // The empty object is a new one at each call, and has to be: useOfficeAnswer tells a newer
  // request from an older one by the identity of the question.
  const load = () => tree.load({})

  function confirm(): void {
    open.value = false
    // Walks the tree, so the people come in its order and not in the order of ticking. The answer
    // is there by now, because the dialog opens only once it has arrived.
    props.onChoose(tree.answer!.flatMap(peopleIn).filter(({ id }) => ticked.has(id)))
  }

  const toggle = (set: Set<string>, key: string, on: boolean) => (on ? set.add(key) : set.delete(key))

  // One line of the flat list that openNodes makes. The depth shows only as indentation, taken
  // from the number: three parts joined by dots give 2 × 1.4 = 2.8rem.
  const row = (node: Recipients) => {
    const { record, number } = node
    const people = peopleIn(node)
    // With 2 of 3 people ticked a branch shows the mixed state, with 3 of 3 it is checked. A
    // branch without people would count 0 of 0 as complete, hence the extra test on its length
    // below.
    const chosen = people.filter(({ id }) => ticked.has(id)).length
    const isOpen = unfolded.has(number)
    return (
      <div
        key={number}
        class="flex h-9 items-center"
        style={{ paddingLeft: `${(number.split('.').length - 1) * 1.4}rem` }}
      >
        {record.isParent ? (
          <button
            type="button"
            class="icon-button size-7"
            aria-label={`${isOpen ? '收起' : '展开'}${textOf(record.name)}`}
            aria-expanded={isOpen}
            onClick={() => toggle(unfolded, number, !isOpen)}
          >
            <span class={['transition-transform', isOpen && 'rotate-90']}>›</span>
          </button>
        ) : (
          <span class="size-7" />
        )}
        <label class="flex min-w-0 flex-1 cursor-pointer items-center gap-2">
          <input
            type="checkbox"
            disabled={!people.length}
            checked={!!people.length && chosen === people.length}
            indeterminate={chosen > 0 && chosen < people.length}
            onChange={event => {
              const { checked } = event.target as HTMLInputElement
              // Ticking a branch reaches everyone below it, including people in folded branches
              // that are not on screen.
              for (const { id } of people) toggle(ticked, id, checked)
            }}
          />
          <span class="truncate">{textOf(record.name)}</span>
        </label>
      </div>
    )
  }

  // Cancelling leaves the ticks in the set, but the next load clears them before the dialog opens
  // again.
  const leave = () => {
    open.value = false
  }

  return () => (
    <div class="flex gap-2">
      <input
        class="field min-w-0 flex-1 cursor-pointer"
        aria-label="接收人"
        placeholder="请选择接收人"
        readonly
        value={props.value}
        onClick={load}
      />
      <button type="button" class="plain-button" disabled={tree.loading} onClick={load}>
        添加
      </button>
      <Modal open={open.value} title="选择接收人" onClose={leave}>
        <div class="h-[420px] w-[460px] px-3 py-2">
          {open.value && (
            <VList data={openNodes(tree.answer ?? [], unfolded)}>
              {{ default: ({ item }: { item: Recipients }) => row(item) }}
            </VList>
          )}
        </div>
        <footer class="flex items-center justify-end gap-3 border-t border-line px-5 py-3">
          <span class="mr-auto text-muted">已选 {ticked.size} 人</span>
          <button type="button" class="plain-button" onClick={leave}>
            取消
          </button>
          <button type="button" class="main-button" onClick={confirm}>
            确定
          </button>
        </footer>
      </Modal>
    </div>
  )
})
