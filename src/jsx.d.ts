import type { AllowedComponentProps } from 'vue'

/** Components that are plain functions take a class and a style for their root as well. */
declare module 'vue/jsx-runtime' {
  namespace JSX {
    interface IntrinsicAttributes extends AllowedComponentProps {}
  }
}
