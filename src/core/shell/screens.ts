import type { Screens } from '../kit/screens'
import { classicTabs } from './classic_tabs'
import { partyWorkMenu, videoMeetingMenu } from './party_work_menus'
import { revisedTabs } from './revised_tabs'
import { classicTexts, revisedTexts } from './scanned_texts'

const frame = () => import('./frame')
const launch = () => import('./launch')
const partyWork = () => import('./party_work')
const generalScanner = () => import('./general_scanner')

export default {
  'dy/index': [launch],
  'gaiban/index': [launch],
  'dy/main': [frame, { kind: classicTabs }],
  'gaiban/main': [frame, { kind: revisedTabs }],
  'gaiban/index/partWork': [partyWork, partyWorkMenu],
  'dy/theme/videoMeeting': [partyWork, videoMeetingMenu],
  'dy/index/tools/barcode_scan2': [generalScanner, { texts: classicTexts }],
  'gaiban/tools/barcode_scan2': [generalScanner, { texts: revisedTexts, pausable: true }],
  'gaiban/index/flow': [() => import('./process_videos')],
} satisfies Screens
