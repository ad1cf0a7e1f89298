/*
 * Puts the home screens through the checks shared by every screen.
 */
import screens from '../../src/home/screens'
import { testScreens } from '../every_screen'

testScreens(screens, { bare: ['dy/index/search'], stillOdd: ['gaiban/index/flow'] })
