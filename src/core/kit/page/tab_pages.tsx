import { Tab, Tabs } from 'vant'

export interface TabPage {
  /** Tells pages apart whose titles may be the same. */
  id?: string
  title: string
  /** Follows the title in brackets. */
  count?: number
  content: () => unknown
}

interface Props {
  pages: TabPage[]
  active?: number
  /** The pages are as high as what they hold, inside a page that scrolls. */
  flow?: boolean
  onChange?: (active: number) => void
  /** A title has been tapped, the one on display included. */
  onTap?: (at: number) => void
}

/** Titles over pages that can be swiped; each page scrolls by itself. All load at once. */
export function TabPages({ pages, active, flow, onChange, onTap }: Props) {
  return (
    <Tabs
      class={!flow && 'tab-pages'}
      swipeable
      lazyRender={false}
      ellipsis={false}
      active={active}
      onChange={at => onChange?.(Number(at))}
      onClickTab={({ name }) => onTap?.(Number(name))}
    >
      {pages.map(({ id, title, count, content }) => (
        <Tab key={id ?? title} title={count === undefined ? title : `${title}(${count})`}>
          {content()}
        </Tab>
      ))}
    </Tabs>
  )
}
