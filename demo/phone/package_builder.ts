import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { extname, join } from 'node:path'
import { build } from 'vite'
import { demoKey, newKey } from './package_key'
import { type PackageKind, type PackedFile, type ScreenPackage, sealPackage } from './screen_packages'

const types: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
  '.json': 'application/json',
  '.wasm': 'application/wasm',
}

/** Builds the app once more, with a version of its own and in green, so that the change can be seen. */
async function buildFiles(version: string): Promise<PackedFile[]> {
  const outDir = mkdtempSync(join(tmpdir(), 'package-'))
  const colours = '--theme: #1c7c5c !important; --theme-soft: #e3f1ec !important; --theme-header: none !important'
  try {
    await build({
      build: { outDir, emptyOutDir: true },
      define: { __APP_VERSION__: JSON.stringify(version) },
      plugins: [
        {
          name: 'green',
          transformIndexHtml: html => html.replace('</head>', `<style>.window { ${colours} }</style></head>`),
        },
      ],
      logLevel: 'error',
    })
    const paths = readdirSync(outDir, { recursive: true, withFileTypes: true })
      .filter(entry => entry.isFile())
      .map(entry => join(entry.parentPath, entry.name))
    return paths.map(path => [
      path.slice(outDir.length + 1).replaceAll('\\', '/'),
      types[extname(path)] ?? 'application/octet-stream',
      new Uint8Array(readFileSync(path)),
    ])
  } finally {
    rmSync(outDir, { recursive: true })
  }
}

/** A development server offers a small package in place of a built one: its app installs none. */
export async function makePackage(kind: PackageKind, developing: boolean): Promise<ScreenPackage> {
  const version = `${process.env.npm_package_version ?? '1.0.0'}+${new Date().toISOString().replace(/\D/g, '').slice(8, 14)}`
  const empty: PackedFile[] = [['index.html', 'text/html', `<head></head>${version}`]]
  const files = kind === 'newer' && !developing ? await buildFiles(version) : empty
  const secret = (kind === 'forged' ? newKey() : demoKey()).export({ type: 'pkcs8', format: 'der' })
  const algorithm = { name: 'ECDSA', namedCurve: 'P-256' }
  const key = await crypto.subtle.importKey('pkcs8', secret, algorithm, false, ['sign'])
  return { version, file: await sealPackage(files, key) }
}
