import { type Screens, screen } from '../core/kit/screens'

export default {
  'dy/theme/proposal/alone': screen(() => import('./pickers/executor_picker')),
  'dy/theme/proposal/branch': screen(() => import('./pickers/people_summary')),
} satisfies Screens
