import { defineComponent, shallowReactive, watch } from 'vue'
import type { Draft } from '../../client/form_check'
import { useVek } from '../../client/vek'
import { PickerSheet } from '../forms/picker_sheet'
import { readPage } from '../lists/pages'

/** A province, city or district to choose. */
export interface DivisionItem {
  _id: string
  name: string
}

interface Level {
  hint: string
  endpoint: string
  /** The request's name for the division above. */
  above?: string
}

const levels: Level[] = [
  { hint: '省份', endpoint: 'division/queryProvince' },
  { hint: '地级市', endpoint: 'division/queryCity', above: 'provinceId' },
  { hint: '区', endpoint: 'division/queryDistrict', above: 'cityId' },
]

interface Props {
  label: string
  /** Holds the names in these fields, and the ids in others with "Id" at their end. */
  draft: Draft
  fields: readonly string[]
}

/** Province, city and district, each chosen within the one before. */
export const PlaceChooser = defineComponent(({ label, draft, fields }: Props) => {
  const vek = useVek()
  const lists = shallowReactive<DivisionItem[][]>(levels.map(() => []))
  const sheet = shallowReactive({ show: false, level: 0 })
  /** Older records name their divisions without ids. */
  const idOf = (level: number): string =>
    draft[`${fields[level]}Id`] || lists[level]?.find(({ name }) => name === draft[fields[level]])?._id || ''

  function load(level: number): void {
    const { endpoint, above } = levels[level]
    const parent = idOf(level - 1)
    if (above && !parent) {
      // The id of a division that is only named stands in its own list.
      if (draft[fields[level - 1]] && !lists[level - 1].length) load(level - 1)
      return
    }
    const take = (answer: unknown) => {
      if (parent !== idOf(level - 1)) return
      lists[level] = readPage<DivisionItem>(answer)?.items ?? []
      goOn(level)
    }
    vek.ajax(endpoint, above ? { [above]: parent } : {}, take, { nowait: true })
  }
  /** A division whose id is known leads to those within it. */
  function goOn(level: number): void {
    const id = idOf(level)
    if (!id) return
    draft[`${fields[level]}Id`] = id
    if (levels[level + 1] && !draft[`${fields[level + 1]}Id`] && !lists[level + 1].length) load(level + 1)
  }
  load(0)
  // Chosen here, or stored, which may come after the provinces.
  watch(
    () => fields.map(name => draft[name]).join(),
    () => {
      for (const level of levels.keys()) goOn(level)
    },
  )

  function open(level: number): void {
    if (!lists[level].length) load(level)
    Object.assign(sheet, { show: true, level })
  }
  const leave = () => {
    sheet.show = false
  }
  function choose([name]: (string | number)[]): void {
    const { level } = sheet
    leave()
    if (name === draft[fields[level]]) return
    const id = lists[level].find(division => division.name === name)?._id ?? ''
    Object.assign(draft, { [fields[level]]: name, [`${fields[level]}Id`]: id })
    for (let below = level + 1; below < levels.length; below++) {
      Object.assign(draft, { [fields[below]]: '', [`${fields[below]}Id`]: '' })
      lists[below] = []
    }
  }
  const options = (level: number) => {
    const chosen = draft[fields[level]]
    const names = lists[level].map(({ name }) => name)
    if (chosen && !names.includes(chosen)) names.unshift(chosen)
    return [{ text: levels[level].hint, value: '' }, ...names.map(name => ({ text: name, value: name }))]
  }

  return () => (
    <div class="grid grid-cols-3 gap-2">
      {levels.map(({ hint }, level) => (
        <button
          key={hint}
          type="button"
          class={[
            'min-h-11 rounded-lg bg-ground px-2 py-1 leading-tight wrap-anywhere',
            !draft[fields[level]] && 'text-faint',
          ]}
          aria-label={`${label}：${draft[fields[level]] || hint}`}
          onClick={() => open(level)}
        >
          {draft[fields[level]] || hint}
        </button>
      ))}
      <PickerSheet
        show={sheet.show}
        title={label}
        columns={[options(sheet.level)]}
        values={[draft[fields[sheet.level]]]}
        onConfirm={choose}
        onLeave={leave}
      />
    </div>
  )
})
