import type { Screens } from '../kit/screens'

const launch = () => import('./launch')

export default {
  'dy/index': [launch],
  'gaiban/index': [launch],
} satisfies Screens
