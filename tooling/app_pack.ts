/*
 * Adds a build plugin that gathers the finished files of a build into a single pack beside them.
 * Each file goes in as its path, its media type and its bytes.
 */
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { extname, join, relative } from 'node:path'
import type { Plugin } from 'vite'
import { type PackedFile, pack } from '../src/platform/package_format.ts'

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

/**
 * Also used to leave out a pack from an earlier build, which would otherwise be packed into the
 * new one.
 */
const name = 'app.pack'

/** Writes all files of a build into one more, which phones fetch to keep the app. */
export function appPack(): Plugin {
  return {
    name: 'app-pack',
    // Runs once the bundle is on disk, so the files can be read back from there.
    async writeBundle({ dir = '' }) {
      const paths = readdirSync(dir, { recursive: true, withFileTypes: true })
        .filter(entry => entry.isFile() && entry.name !== name)
        .map(entry => join(entry.parentPath, entry.name))
      // Paths are relative to the output folder and use forward slashes on Windows, too.
      const files = paths.map(
        (path): PackedFile => [
          relative(dir, path).replaceAll('\\', '/'),
          types[extname(path)] ?? 'application/octet-stream',
          new Uint8Array(readFileSync(path)),
        ],
      )
      writeFileSync(join(dir, name), new Uint8Array(await pack(files)))
    },
  }
}
