import { defineComponent } from 'vue'
import { Page } from '../core/kit/page/page'

/** A screen without content. */
export default defineComponent(() => () => <Page />)
