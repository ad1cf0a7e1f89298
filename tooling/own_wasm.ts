import type { Plugin } from 'vite'

/** The reader of QR codes would fetch its wasm file from an address outside; here the app serves that file itself. */
export function ownWasm(): Plugin {
  return {
    name: 'own-wasm',
    transform(code, id) {
      if (!/barcode-detector[\\/].*\.js/.test(id) || !code.includes('locateFile:')) return
      const inside = code.replace(/`https:\/\/[^`]+`/, 'wasmAddress')
      if (inside === code) this.error('the address of the wasm file is not where it was')
      return { code: `import wasmAddress from 'zxing-wasm/reader/zxing_reader.wasm?url';${inside}`, map: null }
    },
  }
}
