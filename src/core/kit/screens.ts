import type { AllowedComponentProps, Component, ComponentCustomProps, VNodeProps } from 'vue'

/** The options that a screen's component takes as props. */
type Options<C> = C extends new (
  ...args: never[]
) => { $props: infer P }
  ? Omit<P, keyof (VNodeProps & AllowedComponentProps & ComponentCustomProps)>
  : object

export interface Screen {
  load: () => Promise<{ default: Component }>
  options?: object
}

/** Screens by their path. */
export type Screens = Record<string, Screen>

/** A screen: the file that holds its component, loaded when it first opens, and the options that the component gets. */
export function screen<C extends Component>(
  load: () => Promise<{ default: C }>,
  ...[options]: object extends Options<C> ? [options?: Options<C>] : [options: Options<C>]
): Screen {
  return { load, options }
}
