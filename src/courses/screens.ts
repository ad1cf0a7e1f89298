import { type Screens, screen } from '../core/kit/screens'
import { settings } from '../settings'

const detail = () => import('../community/detail/content_detail')
const studyList = () => import('../study/lists/study_lists')
const outsidePage = () => import('../community/columns/column_link')
const studySite = { title: '学习强国', address: settings.studySite }

export default {
  'gaiban/funmodule/rudDtuy/oneDay': screen(() => import('./reading/reading_themes'), { list: 'themes' }),
  'gaiban/funmodule/rudDtuy/dailyDetails': screen(() => import('./reading/reading_theme')),
  'gaiban/funmodule/rudDtuy/detailsChallenge': screen(() => import('./reading/reading_article')),
  'gaiban/funmodule/rudDtuy/comment': screen(() => import('./reading/reading_reply')),

  'gaiban/study/mywordDetail': screen(detail, { detail: 'saying' }),
  'gaiban/study/partyDiscipline': screen(studyList, { list: 'partyRules' }),
  'gaiban/study/work': screen(studyList, { list: 'work' }),
  'gaiban/study/strongstudy': screen(outsidePage, studySite),
  'gaiban/study/qiantao': screen(outsidePage, studySite),
} satisfies Screens
