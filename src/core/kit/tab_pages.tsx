import { Tab, Tabs } from 'vant'

export interface TabPage {
  title: string
  /** Follows the title in brackets. */
  count?: number
  content: () => unknown
}

interface Props {
  pages: TabPage[]
  active?: number
  onChange?: (active: number) => void
}

/** Titles over pages that can be swiped; each page scrolls by itself. All load at once. */
export function TabPages({ pages, active, onChange }: Props) {
  return (
    <Tabs
      class="tab-pages"
      swipeable
      lazyRender={false}
      ellipsis={false}
      active={active}
      onChange={at => onChange?.(Number(at))}
    >
      {pages.map(({ title, count, content }) => (
        <Tab key={title} title={count === undefined ? title : `${title}(${count})`}>
          {content()}
        </Tab>
      ))}
    </Tabs>
  )
}
TabPages.props = ['pages', 'active', 'onChange']
