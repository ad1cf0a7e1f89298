/*
 * Draws the controls that narrow what figures are shown for: boxes for the year and for named
 * types, a button to the organisation tree, and a search by name. A choice is written straight
 * into the scope object that the parent handed in, and onChange then tells the parent to load. The
 * tree does not answer its button directly; its choice arrives later through the window event
 * toBumen.
 */
import { defineComponent, shallowReactive, shallowRef } from 'vue'
import { inOrder } from '../core/client/in_order'
import { useVek } from '../core/client/vek'
import { Icon } from '../core/kit/display/icon'
import { readPage } from '../core/kit/lists/pages'
import type { BranchRecord } from '../organization/organization_record'
import { showChoice } from '../platform/windows/dialogs'
import type { Choice, Scope } from './dashboard_record'

const box = 'flex min-h-11 min-w-0 items-center gap-1 rounded-lg bg-ground px-3 text-left'

interface BoxProps {
  title: string
  value: string
  options: string[]
  /** Hears the place of what was chosen; undefined when the user left without a choice. */
  onLeave: (at?: number) => void
}

/** What holds now; a tap offers the others. */
const ChoiceBox = defineComponent((props: BoxProps) => {
  const open = shallowRef(false)
  async function offer(): Promise<void> {
    open.value = true
    const chosen = await showChoice(props.title, props.options)
    open.value = false
    // The options must differ from one another: of two equal texts, indexOf would report the first
    // place for both.
    props.onLeave(chosen === null ? undefined : props.options.indexOf(chosen))
  }
  return () => (
    <button type="button" class={box} aria-expanded={open.value} onClick={offer}>
      {props.value}
      <Icon name="next" class={['text-muted', open.value ? '-rotate-90' : 'rotate-90']} />
    </button>
  )
})

interface SearchProps {
  /** Looks only for names in Chinese letters, and forgets what nothing was found for. */
  chinese?: boolean
  onChoose: (branch: BranchRecord) => void
}

/** Finds an organisation by a part of its name while the user types. */
const BranchSearch = defineComponent((props: SearchProps) => {
  const vek = useVek()
  const state = shallowReactive({ text: '', found: [] as BranchRecord[], open: false })
  // The plain pattern asks for one character at least, so an emptied field sends nothing. The
  // Chinese one must fit the whole text, so "党a" stands in the field but is not looked for.
  const wanted = props.chinese ? /^[\u4e00-\u9fa5]+$/ : /./
  const order = inOrder()

  function search(text: string): void {
    state.text = text
    // Leaving here keeps the last results, which toggle relies on to show them again below an
    // emptied field.
    if (!wanted.test(text)) return
    // Each search takes a new turn, so a slow answer for a shorter text cannot replace the one for
    // what was typed after it.
    const counts = order.anew()
    state.found = []
    const take = (answer: unknown) => {
      if (answer === null || !counts()) return
      state.found = readPage<BranchRecord>(answer)?.items ?? []
      state.open = state.found.length > 0
      if (props.chinese && !state.found.length) state.text = ''
    }
    // The user goes on typing.
    vek.ajax('app/count/getBumenId2', { bumename: text }, take, { nowait: true })
  }
  function choose(branch: BranchRecord): void {
    // The turn is taken only to outdate a search still under way; its answer would otherwise open
    // the list again after the choice.
    order.anew()
    Object.assign(state, { text: branch.name, open: false })
    props.onChoose(branch)
  }
  // Runs when a key is released, after the input event has already set the text. Each key released
  // in an empty field shows or hides the last results.
  const toggle = () => {
    if (!state.text && !props.chinese) state.open = !state.open
  }

  return () => (
    <div class="min-w-36 flex-1">
      <label class={[box, 'w-full']}>
        <Icon name="search" class="size-5! text-muted" />
        <input
          class="min-w-0 flex-1 bg-transparent outline-none"
          placeholder="搜索组织"
          value={state.text}
          onInput={event => search((event.target as HTMLInputElement).value)}
          onKeyup={toggle}
        />
      </label>
      {state.open && state.found.length > 0 && (
        <ul class="mt-1 max-h-56 overflow-y-auto rounded-lg border border-line">
          {state.found.map(branch => (
            <li key={branch._id} class="border-b border-line last:border-0">
              <button type="button" class="min-h-11 w-full px-3 py-2 text-left" onClick={() => choose(branch)}>
                {branch.name}
              </button>
            </li>
          ))}
        </ul>
      )}
    </div>
  )
})

const yearsShown = 10

interface Props {
  choices: Choice[]
  scope: Scope
  /** Loads what the choices hold for. */
  onChange: () => void
  /** Leaving the years loads as well, whatever was chosen. */
  eager?: boolean
}

/** Chooses what figures are shown for. */
export const ChoiceFields = defineComponent((props: Props) => {
  const vek = useVek()
  const thisYear = new Date().getFullYear()
  // Newest first: in 2025 the list runs from 2025 down to 2016. The options are made from it in
  // the same order, because a chosen place is looked up here again.
  const years = Array.from({ length: yearsShown }, (_, ago) => thisYear - ago)
  const chosenBranch = shallowRef('')

  // Changes the shared scope in place, and does so before onChange, since the loading that follows
  // reads the new values from it.
  function change(change: Partial<Scope>): void {
    Object.assign(props.scope, change)
    props.onChange()
  }
  const takeBranch = ({ _id: branch, name: branchName }: BranchRecord) => change({ branch, branchName })

  vek.window.on('toBumen', ({ sectionname, peoplesectionid }: { sectionname?: string; peoplesectionid?: string }) => {
    // The event comes through the window and not through the button, so fields that offer no tree
    // must pass it over. Without an id there is nothing to ask for, and the scope stays as it was.
    if (!props.choices.includes('tree') || !peoplesectionid) return
    chosenBranch.value = (sectionname ?? '').trim()
    takeBranch({ _id: peoplesectionid, name: chosenBranch.value })
  })

  function field(choice: Choice) {
    if (choice === 'year')
      return (
        <ChoiceBox
          title="选择年份"
          value={`${props.scope.year}年`}
          options={years.map(year => `${year}年`)}
          onLeave={at => {
            // Place 0 is a real choice, the current year, hence the comparison with undefined. In
            // 2025, place 2 gives 2023.
            if (at !== undefined) change({ year: years[at] })
            else if (props.eager) props.onChange()
          }}
        />
      )
    if (choice === 'tree')
      return (
        <button type="button" class={[box, 'flex-1']} onClick={() => vek.open('selectBumen.html')}>
          <span class={['min-w-0 flex-1 truncate', !chosenBranch.value && 'text-faint']}>
            {chosenBranch.value || '请选择组织'}
          </span>
          <Icon name="next" class="text-muted" />
        </button>
      )
    if (typeof choice === 'string') return <BranchSearch chinese={choice === 'chineseSearch'} onChoose={takeBranch} />
    // What is left is a list of names. Its codes count from 1 and its places from 0: kind 2 shows
    // choice[1], and choosing the first name sets kind 1.
    return (
      <ChoiceBox
        title="选择类型"
        value={choice[props.scope.kind - 1]}
        options={choice}
        onLeave={at => at !== undefined && change({ kind: at + 1 })}
      />
    )
  }
  return () => <div class="flex flex-wrap items-start gap-2">{props.choices.map(field)}</div>
})
