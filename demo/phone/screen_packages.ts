import { collection, type Endpoints } from '../answers'
import type { Tenant } from '../tenant/tenant'
import { keepFile } from './files'

/** A newer version of the app's screens, one that does not start, and one that somebody else has signed. */
export const packageKinds = { newer: '新版本', broken: '打不开的版本', forged: '签名不对的版本' }
export type PackageKind = keyof typeof packageKinds

export interface ScreenPackage {
  version: string
  file: Blob
}

/** What is on offer, and who can make packages: only the tool that builds the app. */
export const packages = collection(() => ({
  make: undefined as ((kind: PackageKind) => Promise<ScreenPackage>) | undefined,
  /** Making one takes the whole machine, so there is one at a time. */
  making: false,
  offer: undefined as { version: string; fileid: string } | undefined,
}))

export function offerPackage(tenant: Tenant, { version, file }: ScreenPackage): void {
  const fileid = tenant.newId()
  keepFile(tenant, fileid, new File([file], version))
  packages(tenant).offer = { version, fileid }
}

const algorithm = { name: 'ECDSA', hash: 'SHA-256' }

/** Puts the signature before the files. */
export const sealPackage = async (packed: ArrayBuffer, key: CryptoKey): Promise<Blob> =>
  new Blob([await crypto.subtle.sign(algorithm, key, packed), packed])

export const updates: Endpoints = {
  'user/appResume'({ tenant, fields, origin }) {
    const { offer } = packages(tenant)
    return offer && offer.version !== fields.cv
      ? { fileid: offer.fileid, fileidUrl: `${origin}files/${offer.fileid}` }
      : {}
  },
}
