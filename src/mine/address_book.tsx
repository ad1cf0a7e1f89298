/*
 * Shows branches and their people as one flat list that folds. The whole book comes in one answer,
 * and `rows` is computed from it and from the set of open branch ids. A tap on a head changes only
 * that set; the computed rows follow and the long list draws them. Each row carries its branch, so
 * `draw` needs just the row and its position.
 */
import { Empty } from 'vant'
import { computed, defineComponent, reactive, shallowRef } from 'vue'
import { useVek } from '../core/client/vek'
import { Icon } from '../core/kit/display/icon'
import { PersonRow } from '../core/kit/display/person_row'
import { LongList, type LongListHandle } from '../core/kit/lists/long_list'
import { Page } from '../core/kit/page/page'
import { useRecord } from '../core/kit/page/record'

interface Branch {
  _id: string
  name: string
}

export interface Book {
  bumen?: Branch[]
  /** By the id of their branch. */
  users?: Record<string, Person[]>
}

interface Person {
  _id: string
  name: string
  avatar?: string
}

/** A branch's head, and below an open one its people or the word that there are none. */
type Row = { branch: Branch; kind: 'head' | 'nobody' } | { branch: Branch; kind: 'person'; person: Person }

export default defineComponent({
  props: {
    /** The page of a person, where the edition has one. */
    personPage: String,
  },
  setup({ personPage }) {
    const vek = useVek()
    vek.window.renews = 'never'
    const book = useRecord<Book>(vek, 'user/twoquery')
    // Holds ids and not rows, so a branch stays open when the rows are computed again. It is
    // reactive because `rows` and `draw` both depend on it.
    const open = reactive(new Set<string>())
    const list = shallowRef<LongListHandle>()

    // A closed branch adds no rows. An open one without people still adds one, so that opening it
    // always shows something.
    const below = (branch: Branch): Row[] => {
      if (!open.has(branch._id)) return []
      const people = book.value?.users?.[branch._id] ?? []
      return people.length ? people.map(person => ({ branch, kind: 'person', person })) : [{ branch, kind: 'nobody' }]
    }
    // Two branches, the first open with three people, give five rows: head, three persons, head.
    // Until the book is there the list is empty.
    const rows = computed(() =>
      (book.value?.bumen ?? []).flatMap((branch): Row[] => [{ branch, kind: 'head' }, ...below(branch)]),
    )

    function toggle({ _id }: Branch, at: number): void {
      // `delete` is true only if the id was in the set, so one call both closes an open branch and
      // tells that it was open.
      if (!open.delete(_id)) open.add(_id)
      // Closed from its middle, a long branch would leave the user somewhere else.
      else list.value?.reveal(at)
    }
    // The `!` holds because `draw` hands this on only when `personPage` is set.
    const visit = (person: Person) => vek.open(personPage!, { userId: person._id })

    const draw = (row: Row, at: number) => {
      const { branch } = row
      if (row.kind === 'person') {
        const { person } = row
        return <PersonRow person={person} line={branch.name} onTap={personPage ? () => visit(person) : undefined} />
      }
      if (row.kind === 'nobody') return <p class="grid h-[60px] place-items-center text-muted">暂无人员</p>
      const isOpen = open.has(branch._id)
      return (
        <button
          type="button"
          aria-expanded={isOpen}
          class="flex h-[60px] w-full items-center gap-2 border-b border-line bg-white px-4 text-left"
          onClick={() => toggle(branch, at)}
        >
          <span class="min-w-0 flex-1 truncate">{branch.name}</span>
          <Icon name="next" class={['text-faint transition-transform', isOpen && 'rotate-90']} />
        </button>
      )
    }

    return () => (
      <Page title="通讯录" fixed missing={!book.value}>
        {rows.value.length ? (
          <LongList ref={list} items={rows.value} row={draw} isHead={row => row.kind === 'head'} />
        ) : (
          <Empty description="暂无内容" />
        )}
      </Page>
    )
  },
})
