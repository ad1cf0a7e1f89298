import screens from '../../src/mine/screens'
import { testScreens } from '../every_screen'

testScreens(screens, {
  params: () => ({ 'gaiban/rebmform': { bumenId: '2003', bumenName: '办公室党支部' } }),
  bare: ['gaiban/mine/mine', 'gaiban/mine/myCollection'],
})
