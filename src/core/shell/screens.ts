import type { Screens } from '../kit/screens'
import { classicTabs } from './classic_tabs'
import { revisedTabs } from './revised_tabs'

const frame = () => import('./frame')
const launch = () => import('./launch')

export default {
  'dy/index': [launch],
  'gaiban/index': [launch],
  'dy/main': [frame, { kind: classicTabs }],
  'gaiban/main': [frame, { kind: revisedTabs }],
} satisfies Screens
