import type { Screens } from '../core/kit/screens'
import { partyWorkMenu, videoMeetingMenu } from './party_work_menus'
import { classicTexts, revisedTexts } from './scanned_texts'

const partyWork = () => import('./party_work')
const generalScanner = () => import('./general_scanner')
export default {
  'dy/index/home': [() => import('./classic_home')],
  'dy/index/search': [() => import('./global_search')],
  'gaiban/index/index1': [() => import('./revised_home')],
  'gaiban/index/partWork': [partyWork, partyWorkMenu],
  'dy/theme/videoMeeting': [partyWork, videoMeetingMenu],
  'dy/index/tools/barcode_scan2': [generalScanner, { texts: classicTexts }],
  'gaiban/tools/barcode_scan2': [generalScanner, { texts: revisedTexts, pausable: true }],
  'gaiban/index/flow': [() => import('./process_videos')],
} satisfies Screens
