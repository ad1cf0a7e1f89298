import type { Fields } from '../../core/client/request_client'
import type { Vek } from '../../core/client/vek'
import { usePages } from '../../core/kit/lists/pages'
import type { PostRecord } from './post_record'

/** Posts page by page. Whoever has published sees them from the top, where the new one stands. */
export function usePosts(vek: Vek, endpoint: string, fields: () => Fields) {
  const posts = usePages<PostRecord>(vek, endpoint, fields, { noload: true })
  vek.window.on('published', posts.restart)
  return posts
}
