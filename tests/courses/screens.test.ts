import screens from '../../src/courses/screens'
import { testScreens } from '../every_screen'

testScreens(screens, {
  params: () => ({
    'gaiban/funmodule/rudDtuy/dailyDetails': '?id=6801',
    'gaiban/funmodule/rudDtuy/detailsChallenge': '?id=680103&integral=5&title=1',
    'gaiban/funmodule/rudDtuy/comment': '?id=680103&parentId=1',
    'gaiban/study/mywordDetail': { newsid: '660008' },
  }),
})
