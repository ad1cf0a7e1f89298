import { storedAddress } from '../../client/stored_files'

/** A person's picture in a circle, or the app's own when there is none. Its size comes with the class. */
export function Avatar({ fileId, name = '' }: { fileId?: string; name?: string }) {
  const source = fileId ? storedAddress(fileId, 'avatar') : `${import.meta.env.BASE_URL}images/logo.svg`
  return <img class="flex-none rounded-full bg-ground object-cover" src={source} alt={name} loading="lazy" />
}
