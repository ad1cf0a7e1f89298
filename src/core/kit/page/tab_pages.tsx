import { Tab, Tabs } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import { measured } from '../display/measured'

export interface TabPage {
  /** Tells pages apart whose titles may be the same. */
  id?: string
  title: string
  /** Follows the title in brackets. */
  count?: number | string
  /** Stands there in grey, and cannot be opened. */
  locked?: boolean
  content: () => unknown
}

interface Props {
  pages: TabPage[]
  /** The pages are as high as what they hold, inside a page that scrolls. */
  flow?: boolean
  /** The page that opens first; the first that is not locked without it. */
  start?: string
  /** The pages change by their titles alone. */
  still?: boolean
  /** Another page is on display. */
  onChange?: (at: number) => void
  /** A title has been tapped, the one on display included. */
  onTap?: (at: number) => void
}

const nameOf = ({ id, title }: TabPage) => id ?? title

/** A finger that pulls a row of titles or chips sideways does not move the pages as well. */
const ownRows = {
  onTouchstartCapturePassive(event: TouchEvent) {
    if ((event.target as Element).closest('.van-tabs__wrap, .sideways')) event.stopPropagation()
  },
}

/** Titles over pages that can be swiped; each page scrolls by itself. All load at once. */
export const TabPages = defineComponent((props: Props) => {
  const first = props.pages.find(({ locked }) => !locked)
  const active = shallowRef(props.start ?? (first && nameOf(first)))
  const place = (name: string | number) => props.pages.findIndex(page => nameOf(page) === name)
  return () => (
    <Tabs
      ref={measured}
      v-model:active={active.value}
      class={!props.flow && 'tab-pages'}
      // Keeps the pages in place when they come to stand still.
      animated
      swipeable={!props.still}
      lazyRender={false}
      ellipsis={false}
      onChange={name => props.onChange?.(place(name))}
      onClickTab={({ name }) => props.onTap?.(place(name))}
      {...ownRows}
    >
      {props.pages.map(page => {
        const name = nameOf(page)
        const { title, count, locked, content } = page
        return (
          // Neither the Tab key nor a screen reader strays into pages that are out of sight.
          <Tab
            key={name}
            name={name}
            title={count === undefined ? title : `${title}(${count})`}
            disabled={locked}
            {...{ inert: name !== active.value }}
          >
            {!locked && content()}
          </Tab>
        )
      })}
    </Tabs>
  )
})
