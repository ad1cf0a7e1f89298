/*
 * Mounts the composer page, with its styles, on the element #app.
 */
import { createApp } from 'vue'
import { ComposerPage } from './composer_page'
import './composer.css'

createApp(ComposerPage).mount('#app')
