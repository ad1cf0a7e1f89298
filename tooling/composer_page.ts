import type { Plugin } from 'vite'

/** The page for composing papers is built by itself, with `--mode composer`: it needs little of what the app starts with. */
export function composerPage(): Plugin {
  return {
    name: 'composer-page',
    config: (_, { mode }) =>
      mode === 'composer' ? { build: { emptyOutDir: false, rolldownOptions: { input: 'composer.html' } } } : undefined,
  }
}
