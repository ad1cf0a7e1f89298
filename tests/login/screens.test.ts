import screens from '../../src/core/shell/screens'
import { testScreens } from '../every_screen'

testScreens(screens, {
  // They lead on at once.
  bare: ['dy/index', 'gaiban/index', 'dy/login_new'],
  bottom: ['dy', 'gaiban'].flatMap(edition =>
    ['index', 'main', 'guide', 'login_new', 'loginnew'].map(name => `${edition}/${name}`),
  ),
  // The guide runs once, and what a frame shows lies in the windows of its tabs.
  drafts: ['dy/guide', 'gaiban/loginnew', 'gaiban/main'],
})
