/**
 * Types without runtime code; the build has to supply the values.
 */
declare const __APP_VERSION__: string

interface ImportMetaEnv {
  readonly [setting: `VITE_${string}`]: string | undefined
}
