import { readFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { AtRule, Plugin as PostcssPlugin, Rule } from 'postcss'
import type { Plugin } from 'vite'

const layers = 'theme, base, vant, components, utilities'

const vant = fileURLToPath(new URL('../node_modules/vant/es/', import.meta.url))

/** The style sheets that vant lists for a component, its own last. */
function styleFiles(folder: string): string[] {
  const list = readFileSync(join(vant, folder, 'style/index.mjs'), 'utf8')
  return [...list.matchAll(/import "(.+?)"/g)].map(([, file]) => join(vant, folder, 'style', file))
}

/** A file that takes a vant component gets that component's style with it. */
export function vantStyles(): Plugin {
  return {
    name: 'vant-styles',
    enforce: 'pre',
    transform(code, id) {
      if (!/\.tsx?$/.test(id) || id.includes('node_modules')) return
      const styles = new Set<string>()
      for (const [, typeOnly, names] of code.matchAll(/import (type )?\{([^}]+)\} from 'vant'/g)) {
        if (typeOnly) continue
        for (const name of names.split(',').map(part => part.trim().split(' as ')[0])) {
          if (!/^[A-Z]/.test(name)) continue
          const folder = name.replace(/(?!^)[A-Z]/g, letter => `-${letter}`).toLowerCase()
          for (const file of styleFiles(folder)) styles.add(`import ${JSON.stringify(file)}`)
        }
      }
      if (styles.size) return { code: `${[...styles].join(';')};${code}`, map: null }
    },
  }
}

/** The font of vant's icons lies in its styles as text, which would hold up the first page; a build gets it as a file. */
export function vantFont(): Plugin {
  return {
    name: 'vant-font',
    generateBundle(_, bundle) {
      for (const file of Object.values(bundle)) {
        if (file.type !== 'asset' || !file.fileName.endsWith('.css')) continue
        file.source = String(file.source).replace(/src:url\(data:font\/woff2[^)]*base64,([^)]+)\)[^}]*/, (_, font) => {
          const source = Buffer.from(font, 'base64')
          const name = this.getFileName(this.emitFile({ type: 'asset', name: 'icons.woff2', source }))
          return `src:url(${basename(name)})format("woff2")`
        })
      }
    },
  }
}

/**
 * Puts vant's styles in a layer below the app's own classes, and repeats what depends on the
 * primary colour for every window, since each window has colours of its own.
 */
export const vantLayer: PostcssPlugin = {
  postcssPlugin: 'vant-layer',
  Once(root, { AtRule: NewAtRule, Rule: NewRule }) {
    if (!/node_modules[\\/]vant/.test(root.source?.input.file ?? '')) return
    // Beside the font itself vant names a place on a foreign server for browsers of old.
    root.walkDecls('src', decl => {
      decl.value = decl.value.replace(/,url\(\/\/.+/, '')
    })
    const coloured: Rule = new NewRule({ selector: '.window' })
    root.walkRules(/^:root/, rule => {
      rule.walkDecls(decl => {
        if (decl.value.includes('--van-primary-color')) coloured.append(decl.clone())
      })
    })
    if (coloured.nodes?.length) root.append(coloured)
    const layer: AtRule = new NewAtRule({ name: 'layer', params: 'vant', nodes: [] })
    layer.append(root.nodes)
    root.removeAll()
    root.append(new NewAtRule({ name: 'layer', params: layers }), layer)
  },
}
