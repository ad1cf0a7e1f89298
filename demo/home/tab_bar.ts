/*
 * Describes the buttons of the tab bar and answers them as one fixed list. Each button carries two
 * pictures, for its plain and its selected state, drawn as SVG and turned into addresses when the
 * module loads. Its place is in `order`, from 0 to 5; the array itself does not follow that
 * sequence. The type decides which further field says where the tab leads: a page id, a page
 * address or a module as JSON text.
 */
import type { TabButton } from '../../src/core/shell/frame/classic_tabs'
import { type Endpoints, result } from '../answers'
import { address } from '../pictures/button_pictures'

/** A tab's picture in the colour of the bar or of the selected tab. */
function picture(shape: string, selected: boolean): string {
  // The selected picture also gets a fill of the same red, whose last two digits, 22, are an
  // opacity of about 13 percent.
  const colour = selected ? '#ce0000' : '#6b7079'
  return address(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" width="48" height="48" fill="${selected ? '#ce000022' : 'none'}" stroke="${colour}" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round"><path d="${shape}"/></svg>`,
  )
}

/** The flag in the middle of the bar: on white, and on red when its tab is selected. */
const party = (ground: string, flag: string) =>
  address(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48" width="96" height="96"><circle cx="24" cy="24" r="21" fill="${ground}" stroke="#ce0000" stroke-width="2"/><path d="M17 35V13M17 14c7-4 11 3 19 0v12c-8 3-12-4-19 0" fill="${flag}" stroke="${flag}" stroke-width="2.5" stroke-linejoin="round" stroke-linecap="round"/></svg>`,
  )

/**
 * Path data on a grid of 24 by 24, the viewBox that `picture` sets; anything drawn outside it is
 * cut off. The keys are the names that `pictures` accepts.
 */
const shapes = {
  work: 'M4 8h16v11.5H4ZM9 8V5h6v3M4 13h16M12 12v2.5',
  home: 'M4 11l8-7 8 7M6 9.5V20h12V9.5M10 20v-5h4v5',
  flow: 'M4 5h6v5H4ZM14 14h6v5h-6ZM10 7.500h4.500a2.5 2.5 0 0 1 2.5 2.500v4',
  module: 'M4 4h6.500v6.500H4ZM13.5 4H20v6.500h-6.500ZM4 13.500h6.500V20H4ZM13.5 13.500H20V20h-6.500Z',
  me: 'M12 12a4 4 0 1 0 0-8 4 4 0 0 0 0 8ZM4.5 20.500c.5-4.3 3.5-6.5 7.5-6.500s7 2.2 7.5 6.5',
}

/**
 * Gives both pictures under the field names of a button, ready to be spread into it.
 */
const pictures = (shape: keyof typeof shapes) => ({
  picture: picture(shapes[shape], false),
  pictureClick: picture(shapes[shape], true),
})

/** The classic tabs of this tenant: a button of every kind. */
const buttons: TabButton[] = [
  { order: 5, name: '我的', type: 2, customPageAddress: 'index/me.html', ...pictures('me') },
  { order: 0, name: '首页', type: 1, customPageId: '6001', ...pictures('home') },
  { order: 4, name: '工作', type: 2, customPageAddress: 'index/home.html', ...pictures('work') },
  {
    order: 2,
    name: '党建',
    type: 1,
    customPageId: '6002',
    isSpecial: 1,
    picture: party('#fff', '#ce0000'),
    pictureClick: party('#ce0000', '#ffd76a'),
  },
  {
    order: 1,
    name: '学习教育',
    type: 4,
    jsondata: JSON.stringify({
      _id: '7001',
      name: '学习教育',
      functionType: 0,
      frameworkType: 0,
      actCode: 'xueXiJiaoYu',
    }),
    ...pictures('module'),
  },
  { order: 3, name: '流程', type: 3, customPageId: '8001', ...pictures('flow') },
]

/**
 * The module tab carries id 7001, which functionModules gives to the first module of its table;
 * another module moved to that place would take over the id.
 */
export const tabBar: Endpoints = {
  'app/navigationBar/appqueryByTenantId': () => result({ navbuttons: buttons }),
}
