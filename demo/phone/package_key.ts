import { createPrivateKey, createPublicKey, generateKeyPairSync, type KeyObject } from 'node:crypto'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'

const keyFile = 'demo_key.pem'

export const newKey = (): KeyObject => generateKeyPairSync('ec', { namedCurve: 'P-256' }).privateKey

/** The key with which this checkout's demo signs its packages; made when it is first needed, and never shared. */
export function demoKey(): KeyObject {
  if (!existsSync(keyFile)) {
    writeFileSync(keyFile, newKey().export({ type: 'pkcs8', format: 'pem' }), { mode: 0o600 })
  }
  return createPrivateKey(readFileSync(keyFile))
}

export function demoPublicKey(): string {
  return createPublicKey(demoKey()).export({ type: 'spki', format: 'der' }).toString('base64')
}
