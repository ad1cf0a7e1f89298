import { defineComponent, shallowReactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { PersonRow } from '../../core/kit/display/person_row'
import { LetterList } from '../../core/kit/lists/letter_list'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import { TitleButton } from '../../core/kit/page/title_button'
import type { ChainParams, PersonItem } from '../organization_record'
import { type Recipients, takeOut } from './recipients'

/** Ticks people in an alphabetical list: those of one branch, or of the whole tenant. */
export default defineComponent({
  props: {
    /** The list is that of the branch `bumenId`, and the people chosen before stay chosen. */
    ofBranch: Boolean,
  },
  setup({ ofBranch }) {
    const vek = useVek()
    vek.window.renews = 'never'
    const { bumenId, ids = '', names = '' } = vek.params<ChainParams>()
    /** Chosen before, but not in this list. */
    let others: Recipients = ofBranch ? { ids, names } : { ids: '', names: '' }
    const state = shallowReactive({
      people: [] as PersonItem[],
      ready: false,
      ticked: new Set<string>(),
      changed: false,
    })

    const [endpoint, fields] = ofBranch ? ['user/queryBumenId', { bumenId }] : ['user/findUserList']
    useList<PersonItem>(vek, endpoint, fields, people => {
      state.ready = true
      state.people = people.filter(({ upperCaseSpell }) => upperCaseSpell)
      const { taken, rest } = takeOut(others, state.people)
      others = rest
      state.ticked = taken
    })
    if (ofBranch) {
      // The branch itself must be there; whether it has others below it does not matter.
      const check = (answer: unknown) => answer === '' && vek.alert('信息获取异常')
      // The list itself tells what is wrong with the network.
      vek.ajax('manage/bumen/findBumens', { parentId: bumenId }, check, { noload: true })
    }

    function toggle(id: string): void {
      const ticked = new Set(state.ticked)
      if (!ticked.delete(id)) ticked.add(id)
      Object.assign(state, { ticked, changed: true })
    }
    function confirm(): void {
      const ticked = state.people.filter(({ _id }) => state.ticked.has(String(_id)))
      const choice = [...(others.ids ? [others] : []), ...ticked.map(({ _id, name }) => ({ ids: _id, names: name }))]
      vek.window.opener?.fire('toNames', {
        ids: choice.map(({ ids }) => ids).join(),
        names: choice.map(({ names }) => names).join(),
      })
      vek.closeMe()
    }

    const row = (person: PersonItem) => {
      const id = String(person._id)
      return (
        <label class="flex items-center border-b border-line pl-4">
          <input type="checkbox" class="tick" checked={state.ticked.has(id)} onChange={() => toggle(id)} />
          <PersonRow
            person={person}
            line={[person.postName, person.bumenName].filter(Boolean).join('　')}
            class="min-w-0 flex-1 pl-3! pr-0!"
          />
        </label>
      )
    }
    const slots = {
      actions: () => (
        <TitleButton
          text={state.ticked.size ? `确认(${state.ticked.size})` : '确认'}
          // Whoever was chosen before can be taken out again.
          disabled={!state.ready || (state.changed && !state.ticked.size && !ids)}
          onTap={confirm}
        />
      ),
      default: () => <LetterList entries={state.people} row={row} placeholder="搜索" />,
    }
    return () => <Page title="选择人员" fixed missing={!state.ready} v-slots={slots} />
  },
})
