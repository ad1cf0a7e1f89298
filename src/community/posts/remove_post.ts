import type { Vek } from '../../core/client/vek'
import { submit } from '../../core/kit/forms/submission'
import type { ContentKind } from '../content_kinds'
import type { PostLook } from './post_looks'

/** Asks, and deletes a post of one's own from within a list. */
export function removePost(
  vek: Vek,
  kind: ContentKind,
  id: string,
  [question, said]: NonNullable<PostLook['removal']>,
): void {
  const [endpoint, field] = kind.remove!
  vek.confirm(question, () => submit(vek, endpoint, { [field]: id }, () => vek.toast(said), { failed: '' }))
}
