import { type Screens, screen } from '../core/kit/screens'

const execution = () => import('./tasks/execution_page')
const taskDetails = () => import('./tasks/task_details')

export default {
  'dy/theme/task/detail': screen(() => import('./tasks/task_page')),
  'dy/theme/task/resultquery': screen(execution, { look: 'results' }),
  'dy/theme/task/examine': screen(execution, { look: 'audit' }),
  'dy/theme/task/examinedetail': screen(() => import('./tasks/audit_form'), { form: 'audit' }),
  'dy/theme/task/examineSeeDetail': screen(taskDetails, { detail: 'audit' }),
  'dy/theme/task/filldetail': screen(taskDetails, { detail: 'content' }),
} satisfies Screens
