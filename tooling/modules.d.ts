/**
 * Types the default import of postcss-pxtorem; all four options must be given.
 */
declare module 'postcss-pxtorem' {
  import type { Plugin } from 'postcss'

  interface Options {
    rootValue: number
    propList: string[]
    minPixelValue: number
    selectorBlackList: RegExp[]
  }

  export default function pxToRem(options: Options): Plugin
}
