import screens from '../../src/core/shell/screens'
import { testScreens } from '../every_screen'

testScreens(screens, {
  // Both lead on at once.
  bare: ['dy/index', 'gaiban/index'],
  bottom: ['dy', 'gaiban'].flatMap(edition =>
    ['index', 'main', 'guide', 'login_new', 'loginnew'].map(name => `${edition}/${name}`),
  ),
})
