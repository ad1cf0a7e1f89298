import { reconnections } from '../../../platform/network'
import { storedAddress } from '../../client/stored_files'

/** Address of a small picture; the app's own stands in when there is none. */
export const smallPicture = (fileId?: string): string =>
  fileId ? storedAddress(fileId, 'avatar') : `${import.meta.env.BASE_URL}images/logo.svg`

/** A picture that does not come is replaced by the app's own until there is a network again. */
function replace({ target }: Event): void {
  const picture = target as HTMLImageElement
  if (picture.getAttribute('src') !== smallPicture()) picture.src = smallPicture()
}

/** A person's picture in a circle. Its size comes with the class. */
export function Avatar({ fileId, name = '' }: { fileId?: string; name?: string }) {
  return (
    <img
      key={reconnections.value}
      class="flex-none rounded-full bg-ground object-cover"
      src={smallPicture(fileId)}
      alt={name}
      loading="lazy"
      onError={replace}
    />
  )
}
