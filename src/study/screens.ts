/*
 * Maps the addresses of the study screens to the modules that draw them, with the name of the list
 * or detail to pick from a module that holds several. Those names must match the keys that the
 * modules export.
 */
import { type Screens, screen } from '../core/kit/screens'

/**
 * Imports stand inside functions, so a module is loaded on demand, and one loader can serve
 * several addresses.
 */
const list = () => import('./lists/study_lists')
const detail = () => import('./items/study_details')
const writer = () => import('../community/comments/comment_writer')
const materials = () => import('./materials/materials')
const material = () => import('./materials/material')

/**
 * The materials list forms its detail address by adding "Detail" to its own path, so both `datum`
 * entries need their `datumDetail` partner.
 */
export default {
  'gaiban/study/videoList': screen(list, { list: 'videos' }),
  'gaiban/study/voiceList': screen(list, { list: 'recordings' }),
  'gaiban/study/docList': screen(list, { list: 'documents' }),
  'gaiban/study/categoryList': screen(() => import('./lists/category_list'), { list: 'categories' }),
  'gaiban/study/classifyList': screen(list, { list: 'category' }),
  'gaiban/study/videoSub': screen(detail, { detail: 'video' }),
  'gaiban/study/voiceSub': screen(detail, { detail: 'audio' }),
  'gaiban/study/docSub': screen(detail, { detail: 'studyDocument' }),
  'gaiban/study/videoSub1': screen(detail, { detail: 'plainVideo' }),
  'gaiban/study/voiceSub1': screen(detail, { detail: 'plainAudio' }),
  'gaiban/study/docSub1': screen(detail, { detail: 'plainDocument' }),
  'gaiban/study/docViewer': screen(() => import('./items/document_viewer')),
  'gaiban/study/addComments': screen(writer),
  'gaiban/study/reply': screen(writer, { answering: '回复' }),
  'gaiban/study/report': screen(() => import('../community/comments/report')),
  'dy/theme/studys/datum': screen(materials),
  'gaiban/funmodule/studys/datum': screen(materials),
  'dy/theme/studys/datumDetail': screen(material),
  'gaiban/funmodule/studys/datumDetail': screen(material),
} satisfies Screens
