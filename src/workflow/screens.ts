import { type Screens, screen } from '../core/kit/screens'

export default {
  'dy/theme/proposal/more': screen(() => import('./node/parallel_log')),
} satisfies Screens
