import { Empty } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { ListSearchField, useListSearch } from '../../core/kit/lists/list_search'
import { LongList } from '../../core/kit/lists/long_list'
import { Page } from '../../core/kit/page/page'
import { ChoiceBar } from '../../core/kit/pickers/choice_bar'
import { ChoiceRow } from '../../core/kit/pickers/choice_row'
import type { Chosen } from '../records'

/** Who of a meeting's participants is wanted, by the parameter `peopleType`. */
const kinds: Record<number, { title: string; event?: string }> = {
  1: { title: '纪要人', event: 'summaryPeople' },
  2: { title: '主持人', event: 'hostPeople' },
}

/** Chooses one of the people that the form hands in. */
export default defineComponent(() => {
  const vek = useVek()
  const { title, event } = kinds[Number(vek.param('peopleType'))] ?? { title: '参加人员' }
  const people = vek.param<Chosen[]>('selectArr') ?? []
  const search = useListSearch()
  const chosen = shallowRef(people.find(({ id }) => same(id, vek.param('selecteId'))))

  function confirm(): void {
    if (!chosen.value) return vek.toast(`请选择${title}`)
    const { id: _id, name } = chosen.value
    if (event) vek.window.opener?.fire(event, { obj: { name: name.trim(), _id } })
    vek.closeMe()
  }

  const row = (person: Chosen) => (
    <ChoiceRow
      group="person"
      title={person.name}
      ticked={person === chosen.value}
      onTick={() => {
        chosen.value = person
      }}
    />
  )
  const slots = {
    default: () => {
      const listed = people.filter(({ name }) => name.includes(search.text))
      return (
        <>
          <ListSearchField search={search} />
          <div class="min-h-0 flex-1" role="radiogroup" aria-label={title}>
            {listed.length ? <LongList items={listed} row={row} /> : <Empty description="暂无内容" />}
          </div>
        </>
      )
    },
    foot: () => (
      <ChoiceBar
        chosen={chosen.value ? [chosen.value] : []}
        disabled={!chosen.value}
        onRemove={() => {
          chosen.value = undefined
        }}
        onConfirm={confirm}
      />
    ),
  }
  return () => <Page title={title} fixed v-slots={slots} />
})
