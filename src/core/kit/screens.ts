import type { Component } from 'vue'

/** Paths of screens, each with the file that holds the component and the options it gets. */
export type Screens = Record<string, readonly [load: () => Promise<{ default: Component }>, options?: object]>
