import { type Screens, screen } from '../core/kit/screens'

export default {
  'dy/theme/proposal/list': screen(() => import('./instance_list')),
  'dy/theme/proposal/webview': screen(() => import('./process_sheet')),
  'dy/theme/proposal/detail': screen(() => import('./node/node_screen')),
  'dy/theme/proposal/launch': screen(() => import('./node/start_form')),
  'dy/theme/proposal/alone': screen(() => import('./pickers/executor_picker')),
  'dy/theme/proposal/branch': screen(() => import('./pickers/people_summary')),
  'dy/theme/proposal/more': screen(() => import('./node/parallel_log')),
  'dy/theme/proposal/log': screen(() => import('./node/workflow_log')),
} satisfies Screens
