/*
 * Makes a screen package: chooses its files, signs them through `sealPackage` and returns the
 * result with its version. A full Vite build runs for the kind 'newer' outside development; other
 * cases get a single tiny page. The signing key is kept in a PEM file, and `demoPublicKey` derives
 * its public half from that same file, so the two match as long as the file stays in place.
 */
import { createPrivateKey, createPublicKey, generateKeyPairSync, type KeyObject } from 'node:crypto'
import { existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { extname, join } from 'node:path'
import { build } from 'vite'
import { type PackageKind, type PackedFile, type ScreenPackage, sealPackage } from './screen_packages'

const algorithm = { name: 'ECDSA', namedCurve: 'P-256' }
/**
 * A relative path, so the key belongs to the directory in which the process was started; starting
 * elsewhere makes another key.
 */
const keyFile = 'demo_key.pem'

/** The key with which this checkout's demo signs its packages; made when it is first needed, and never shared. */
function demoKey(): KeyObject {
  if (!existsSync(keyFile)) {
    const { privateKey } = generateKeyPairSync('ec', algorithm)
    writeFileSync(keyFile, privateKey.export({ type: 'pkcs8', format: 'pem' }), { mode: 0o600 })
  }
  // Read back from the file even when it was just written, so a first run and later runs get the
  // key in the same way.
  return createPrivateKey(readFileSync(keyFile))
}

export function demoPublicKey(): string {
  return createPublicKey(demoKey()).export({ type: 'spki', format: 'der' }).toString('base64')
}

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
  const colour = '<style>.window { --theme: #1c7c5c !important; --theme-header: none !important }</style>'
  try {
    await build({
      build: { outDir, emptyOutDir: true },
      define: { __APP_VERSION__: JSON.stringify(version) },
      plugins: [{ name: 'green', transformIndexHtml: html => html.replace('</head>', `${colour}</head>`) }],
      logLevel: 'error',
    })
    // The recursive listing also names directories, which cannot be read as files and are dropped
    // here.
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
  // The digits of the ISO time from the ninth to the fourteenth are the UTC time of day:
  // 2024-01-31T08:15:30.123Z gives 081530.
  const version = `${process.env.npm_package_version ?? '1.0.0'}+${new Date().toISOString().replace(/\D/g, '').slice(8, 14)}`
  const empty: PackedFile[] = [['index.html', 'text/html', `<head></head>${version}`]]
  const files = kind === 'newer' && !developing ? await buildFiles(version) : empty
  // A forged package is signed with a key that is stored nowhere, so its signature does not match
  // `demoPublicKey`.
  const signer = kind === 'forged' ? generateKeyPairSync('ec', algorithm).privateKey : demoKey()
  const secret = signer.export({ type: 'pkcs8', format: 'der' })
  const key = await crypto.subtle.importKey('pkcs8', secret, algorithm, false, ['sign'])
  return { version, file: await sealPackage(files, key) }
}
