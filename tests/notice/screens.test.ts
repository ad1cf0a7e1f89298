import screens from '../../src/notice/screens'
import { testScreens } from '../every_screen'

testScreens(screens, {
  params: () => ({}),
})
