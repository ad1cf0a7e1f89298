import type { Screens } from '../core/kit/screens'

export default {} satisfies Screens
