import type { Fields } from '../../core/client/request_client'
import type { Vek } from '../../core/client/vek'
import type { Params } from '../../platform/windows/windows'
import type { postLooks } from './post_looks'

/** A page of posts. Its screens lie in its own folder, so one feed serves both editions. */
export interface PostFeed {
  look: keyof typeof postLooks
  title: (vek: Vek) => string | undefined
  fields: (vek: Vek) => Fields
  /** The way to the groups, in the title bar. */
  groups?: string
  publish: { screen: string; params?: Params }
  /** Only members of a tenant that allows it may publish. */
  asks?: true
}

const group: PostFeed = {
  look: 'group',
  title: vek => vek.param('groupName'),
  fields: vek => ({ groupId: vek.param('groupId') }),
  groups: '找群',
  publish: { screen: 'publish', params: { a: 1 } },
}

export const postFeeds = {
  circle: {
    look: 'circle',
    title: () => '党员朋友圈',
    fields: () => ({}),
    groups: '群组',
    publish: { screen: 'publish', params: { a: 2 } },
  },
  group,
  classicGroup: { ...group, look: 'classicGroup' },
  promises: {
    look: 'promise',
    title: () => '党员承诺',
    fields: () => ({ groupId: 0, type: 9 }),
    publish: { screen: 'promisepublish' },
    asks: true,
  },
} satisfies Record<string, PostFeed>
