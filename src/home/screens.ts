import { type Screens, screen } from '../core/kit/screens'
import { partyWorkMenu, videoMeetingMenu } from './party_work_menus'
import { classicTexts, revisedTexts } from './scanned_texts'

const partyWork = () => import('./party_work')
const generalScanner = () => import('./general_scanner')
export default {
  'dy/index/home': screen(() => import('./classic_home')),
  'dy/index/search': screen(() => import('./global_search')),
  'gaiban/index/index1': screen(() => import('./revised_home')),
  'gaiban/index/partWork': screen(partyWork, partyWorkMenu),
  'dy/theme/videoMeeting': screen(partyWork, videoMeetingMenu),
  'dy/index/tools/barcode_scan2': screen(generalScanner, { texts: classicTexts }),
  'gaiban/tools/barcode_scan2': screen(generalScanner, { texts: revisedTexts, pausable: true }),
  'gaiban/index/flow': screen(() => import('./process_videos')),
} satisfies Screens
