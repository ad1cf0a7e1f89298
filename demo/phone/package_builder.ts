import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'
import { pack } from '../../src/platform/package_format'
import { demoKey, newKey } from './package_key'
import { type PackageKind, type ScreenPackage, sealPackage } from './screen_packages'

/** Builds the app once more, with a version of its own and in green, so that the change can be seen. */
async function buildPack(version: string): Promise<ArrayBuffer> {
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
    return new Uint8Array(readFileSync(join(outDir, 'app.pack'))).buffer
  } finally {
    rmSync(outDir, { recursive: true })
  }
}

/** A development server offers a small package in place of a built one: its app installs none. */
export async function makePackage(kind: PackageKind, developing: boolean): Promise<ScreenPackage> {
  const version = `${process.env.npm_package_version ?? '1.0.0'}+${new Date().toISOString().replace(/\D/g, '').slice(8, 14)}`
  const empty = () => pack([['index.html', 'text/html', `<head></head>${version}`]])
  const packed = await (kind === 'newer' && !developing ? buildPack(version) : empty())
  const secret = (kind === 'forged' ? newKey() : demoKey()).export({ type: 'pkcs8', format: 'der' })
  const algorithm = { name: 'ECDSA', namedCurve: 'P-256' }
  const key = await crypto.subtle.importKey('pkcs8', secret, algorithm, false, ['sign'])
  return { version, file: await sealPackage(packed, key) }
}
