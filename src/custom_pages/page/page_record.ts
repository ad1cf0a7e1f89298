import type { FunctionRecord } from '../../core/kit/modules/module_tiles'

/** Numbers of the page designer arrive as numbers or as digits. */
type Size = number | string

/** What a button does is told by `selFun`; see `button_actions`. */
export interface ButtonSettings {
  nameval?: string
  iconImg?: string
  /** The picture fills the button and the title is hidden. */
  isbg?: boolean
  btnMargin?: Size
  btnHeight?: Size
  btnRadius?: Size
  selFun?: Size
  upfunids?: string
  upfun?: string
  upfunjson?: FunctionRecord
  pageHref?: string
}

export interface ComponentSettings {
  up?: Size
  down?: Size
  theLeft?: Size
  theRight?: Size
  nameval?: string
  ismore?: boolean
  itemNums?: Size
  itemStyle?: Size
  /** Variant of a notices component. */
  itemList?: Size
  /** Buttons in a row. */
  row?: Size
  btnHeight?: Size
  btnRadius?: Size
  /** What the component's request filters by. */
  upfunids?: string
  /** The module that the component belongs to. */
  upfunjson?: FunctionRecord
}

export interface PageComponent {
  ftype: string
  attrObj: ComponentSettings
  childObj?: { attrObj: ButtonSettings }[]
}

/** A page that the tenant composed on the server. */
/** What the screens behind a page are opened with. */
export interface CustomPageParams {
  /** A link: its title, and the address as it was configured. */
  pagename?: string
  pageHref?: string
  /** A group of subscription accounts. */
  ids?: string
  /** One account, as the screen before showed it. */
  functioncategoryId?: string
  avatarimg?: string
  title?: string
  issubscribes?: string
}

export interface CustomPageRecord {
  name: string
  hometab?: Size
  appLogo?: string
  backgroundImg?: string
  /** The components as JSON, in the order of display. */
  jsonStr: string
}

const pixels = (size?: Size) => (size === undefined || size === '' ? undefined : `${Number(size)}px`)

/** Sizes that grow with the screen: the designer draws for a width of 375 px. */
export const scaled = (size?: Size) => (size === undefined || size === '' ? undefined : `${Number(size) / 17}rem`)

export const padding = ({ up, down, theLeft, theRight }: ComponentSettings) => ({
  paddingTop: pixels(up),
  paddingBottom: pixels(down),
  paddingLeft: pixels(theLeft),
  paddingRight: pixels(theRight),
})

/** Height and corners of the first box in a list component. */
export const firstBox = ({ btnHeight, btnRadius }: ComponentSettings) => ({
  height: pixels(btnHeight),
  borderRadius: pixels(btnRadius),
})
