import { defineComponent, shallowReactive } from 'vue'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { PersonRow } from '../../core/kit/display/person_row'
import { InnerList } from '../../core/kit/lists/inner_list'
import { readPage } from '../../core/kit/lists/pages'
import { RetryLine } from '../../core/kit/page/retry'
import { Nothing } from '../../core/kit/page/section'
import type { BranchMember } from './branch_record'

/** The people of a branch, folded until somebody wants to see them. */
export const BranchMembers = defineComponent((props: { bumenId?: string }) => {
  const vek = useVek()
  const state = shallowReactive({ open: false, more: false, people: undefined as BranchMember[] | undefined })

  function load(type: 'section' | 'All'): void {
    vek.ajax('mine/memberList', { type, bumenId: props.bumenId }, answer => {
      const found = answer === null ? undefined : readPage<BranchMember>(answer)?.items
      if (!found) return
      const first = type === 'section'
      state.people = first ? found : [...(state.people ?? []), ...found]
      state.more = first && found.length > 0
    })
  }
  function toggle(): void {
    state.open = !state.open
    if (!state.open) return
    state.people = undefined
    load('section')
  }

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
  const list = () => {
    const { people, more } = state
    if (!people) return vek.window.idle && <RetryLine onTap={() => load('section')} />
    return (
      <>
        {people.length ? <InnerList items={people} row={row} /> : <Nothing text="暂无人员" />}
        {more && (
          <button type="button" class="h-12 w-full text-theme" onClick={() => load('All')}>
            查看更多
          </button>
        )}
      </>
    )
  }
  return () => (
    <section class="border-t-8 border-ground">
      <button
        type="button"
        class="flex h-13 w-full items-center justify-between px-4 font-medium"
        aria-expanded={state.open}
        onClick={toggle}
      >
        支部成员
        <Icon
          name="next"
          class={['size-5! text-faint transition-transform', state.open ? '-rotate-90' : 'rotate-90']}
        />
      </button>
      {state.open && list()}
    </section>
  )
})
