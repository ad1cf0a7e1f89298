import { Empty } from 'vant'
import { computed, defineComponent, shallowRef, watch } from 'vue'
import { LongList, type LongListHandle } from './long_list'
import { SearchBar } from './search_bar'

export interface LetterEntry {
  name: string
  /** The letter key of the name. What has none is not listed. */
  upperCaseSpell?: string
}

interface Props<T extends LetterEntry> {
  /** In the order of their letter keys. */
  entries: T[]
  row: (entry: T) => unknown
  placeholder: string
}

const letters = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ']

/** The entries that hold a text in name or letter key, each run of one letter below its title. */
export function inGroups<T extends LetterEntry>(entries: T[], text = ''): (T | string)[] {
  const wanted = text.trim().toUpperCase()
  const rows: (T | string)[] = []
  let letter: string | undefined
  for (const entry of entries) {
    const { name, upperCaseSpell: key } = entry
    if (
      !key ||
      ![name, key].some(it =>
        String(it ?? '')
          .toUpperCase()
          .includes(wanted),
      )
    )
      continue
    if (String(key)[0] !== letter) {
      letter = String(key)[0]
      rows.push(letter)
    }
    rows.push(entry)
  }
  return rows
}

/** A long list in alphabetical groups, with a search field and the letters A to Z at its side. */
export const LetterList = defineComponent(<T extends LetterEntry>(props: Props<T>) => {
  const text = shallowRef('')
  const list = shallowRef<LongListHandle>()
  const rows = computed(() => inGroups(props.entries, text.value))
  watch(text, () => list.value?.reveal(0), { flush: 'post' })

  function jump(letter: string): void {
    const at = rows.value.indexOf(letter)
    if (at >= 0) list.value?.reveal(at, 'start')
  }
  /** A finger may slide along the letters. */
  function slide({ buttons, clientY, currentTarget }: PointerEvent): void {
    if (!buttons) return
    const { top, height } = (currentTarget as HTMLElement).getBoundingClientRect()
    const at = Math.floor(((clientY - top) / height) * letters.length)
    if (letters[at]) jump(letters[at])
  }

  const draw = (row: T | string) =>
    typeof row === 'string' ? (
      <h2 class="bg-ground px-4 py-1 text-sm text-muted">{row}</h2>
    ) : (
      <div class="pr-8">{props.row(row)}</div>
    )

  return () => (
    <>
      <SearchBar v-model={text.value} placeholder={props.placeholder} />
      <div class="relative min-h-0 flex-1">
        {rows.value.length ? (
          <LongList ref={list} items={rows.value} row={draw} isHead={row => typeof row === 'string'} />
        ) : (
          <Empty description="没有数据" />
        )}
        <nav class="letter-bar" aria-label="字母" onPointerdown={slide} onPointermove={slide}>
          {letters.map(letter => (
            <button key={letter} type="button" onClick={() => jump(letter)}>
              {letter}
            </button>
          ))}
        </nav>
      </div>
    </>
  )
})
