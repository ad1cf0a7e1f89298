/*
 * Shows the people of a branch in a section that folds. `BranchMembers` holds the open state and
 * mounts `Members` only while it is open, so a folded section asks the server for nothing.
 * `Members` keeps two lists, a first section and the rest, and draws them as one. Folding unmounts
 * it, so the next opening starts over with the first section.
 */
import { defineComponent, shallowRef } from 'vue'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { PersonRow } from '../../core/kit/display/person_row'
import { InnerList } from '../../core/kit/lists/inner_list'
import { usePages } from '../../core/kit/lists/pages'
import { RetryLine } from '../../core/kit/page/retry'
import { Nothing } from '../../core/kit/page/section'
import type { BranchMember } from './branch_record'

/** A few of them first, the others on demand. */
const Members = defineComponent((props: { bumenId?: string }) => {
  const vek = useVek()
  // Both lists come from one endpoint and differ in `type`. `later` holds the second one back
  // until the button calls its `load`.
  const ask = (type: 'section' | 'All') =>
    usePages<BranchMember>(vek, 'mine/memberList', () => ({ type, bumenId: props.bumenId }), {
      once: true,
      later: type === 'All',
      nowait: false,
    })
  const first = ask('section')
  const others = ask('All')

  // The post name is cut to its first four characters, so a longer one loses its end.
  const row = (person: BranchMember) => (
    <PersonRow
      key={person._id}
      person={person}
      line={textOf(person.postName).slice(0, 4)}
      onTap={() => vek.open('userSelf.html', { userId: person._id })}
    >
      <span class="flex-none text-xs text-muted">{person.updateTime}</span>
    </PersonRow>
  )
  return () => {
    // Without people there are three cases: a failed request offers another try, a finished one
    // says that there is nobody, and a running one draws nothing.
    if (!first.items.length) {
      return first.failed ? <RetryLine onTap={first.load} /> : first.ready && <Nothing class="px-4" text="暂无人员" />
    }
    // The second answer is appended, so the people already shown keep their places. The button
    // goes once that answer is there.
    return (
      <>
        <InnerList items={[...first.items, ...others.items]} row={row} />
        {!others.ready && (
          <button type="button" class="h-12 w-full text-theme" onClick={others.load}>
            查看更多
          </button>
        )}
      </>
    )
  }
})

/** The people of a branch, folded until somebody wants to see them. */
export const BranchMembers = defineComponent((props: { bumenId?: string }) => {
  const open = shallowRef(false)
  const toggle = () => {
    open.value = !open.value
  }
  return () => (
    <section class="border-t-8 border-ground">
      <button
        type="button"
        class="flex h-13 w-full items-center justify-between px-4 font-medium"
        aria-expanded={open.value}
        onClick={toggle}
      >
        支部成员
        <Icon name="next" class={['text-faint transition-transform', open.value ? '-rotate-90' : 'rotate-90']} />
      </button>
      {open.value && <Members bumenId={props.bumenId} />}
    </section>
  )
})
