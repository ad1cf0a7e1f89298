/*
 * Ties the path of each home screen to the module that draws it, fetched through `import()` when
 * its loader is called. Paths that share a module are told apart by the options beside it.
 */
import { type Screens, screen } from '../core/kit/screens'

/**
 * Shared by three paths, which differ only in `menu`.
 */
const menus = () => import('./menus')
const generalScanner = () => import('./general_scanner')
export default {
  'dy/index/home': screen(menus, { menu: 'classicHome' }),
  'dy/index/search': screen(() => import('./global_search')),
  'gaiban/index/index1': screen(() => import('./revised_home')),
  'gaiban/index/interaction': screen(() => import('./branch_life')),
  'gaiban/index/partWork': screen(menus, { menu: 'partyWork' }),
  'dy/theme/videoMeeting': screen(menus, { menu: 'videoMeetings' }),
  'dy/index/tools/barcode_scan2': screen(generalScanner, { texts: 'classic' }),
  'gaiban/tools/barcode_scan2': screen(generalScanner, { texts: 'revised', pausable: true }),
  'gaiban/index/flow': screen(() => import('./process_videos')),
} satisfies Screens
