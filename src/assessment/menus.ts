/*
 * Lists the menu entries for assessments. Three pages stand there twice, for members and for
 * branches, and only `type` tells the two apart, so it must go along as a parameter.
 */
import { type MenuEntry, menuScreen } from '../core/kit/modules/menu_screen'
import type { ListParams } from './assessment_record'

/**
 * Without a type, as for 互评, `params` stays undefined and the page opens with no parameters.
 */
const entry = (
  label: string,
  icon: MenuEntry['icon'],
  page: string,
  type?: ListParams['type'],
  role?: string,
): MenuEntry => ({
  label,
  icon,
  page: `${page}.html`,
  role,
  params: type && ({ type } satisfies ListParams),
})

export default menuScreen({
  own: {
    title: '党员考核',
    groups: [
      {
        layout: 'list',
        tiles: [
          entry('党员考核填报', 'checklist', 'fillList', 1),
          entry('党员互评', 'discussion', 'hulist'),
          entry('党员考核结果查询', 'report', 'gradelist', 1),
          entry('党员考核评分', 'ballot', 'scorelist', 1, 'syevaluate'),
          entry('党组织考核填报', 'checklist', 'fillList', 2, 'partyBumenFill'),
          entry('党组织考核结果查询', 'report', 'gradelist', 2, 'partyBumenFind'),
          entry('党组织考核评分', 'ballot', 'scorelist', 2, 'syevaluateb'),
        ],
      },
    ],
  },
})
