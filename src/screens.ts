import assessment from './assessment/screens'
import checksAffairs from './checks_affairs/screens'
import community from './community/screens'
import type { Screens } from './core/kit/screens'
import shell from './core/shell/screens'
import courses from './courses/screens'
import customPages from './custom_pages/screens'
import development from './development/screens'
import developmentProcess from './development_process/screens'
import home from './home/screens'
import meets from './meets/screens'
import mine from './mine/screens'
import notice from './notice/screens'
import organization from './organization/screens'
import statistic from './statistic/screens'
import study from './study/screens'
import transfer from './transfer/screens'
import workflow from './workflow/screens'

/** Every screen of the app by its path. */
export const screens: Screens = {
  ...shell,
  ...home,
  ...mine,
  ...organization,
  ...meets,
  ...notice,
  ...community,
  ...study,
  ...transfer,
  ...assessment,
  ...checksAffairs,
  ...workflow,
  ...development,
  ...developmentProcess,
  ...courses,
  ...statistic,
  ...customPages,
}
