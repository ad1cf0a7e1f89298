import type { Screens } from './core/kit/screens'
import shell from './core/shell/screens'

/** Every screen of the app by its path. */
export const screens: Screens = { ...shell }
