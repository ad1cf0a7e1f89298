import type { Fields } from '../../core/client/request_client'
import type { Vek } from '../../core/client/vek'
import type { Params } from '../../platform/windows/windows'
import type { postLooks } from './post_looks'

/** A page of posts. Its screens lie in its own folder, so one feed serves both editions. */
export interface PostFeed {
  look: keyof typeof postLooks
  title: (vek: Vek) => string | undefined
  endpoint?: string
  fields: (vek: Vek) => Fields
  /** The way to the groups, in the title bar. */
  groups?: { text: string; screen: string }
  /** After a tap on its button that many seconds pass before the next. */
  publish: { screen: string; params?: Params; pause?: number }
  /** Only members of a tenant that allows it may publish. */
  asks?: true
}

const group: PostFeed = {
  look: 'group',
  title: vek => vek.param('groupName'),
  fields: vek => ({ groupId: vek.param('groupId') }),
  groups: { text: '找群', screen: 'groupSearh' },
  publish: { screen: 'publish', params: { a: 1 } },
}

export const postFeeds = {
  circle: {
    look: 'circle',
    title: () => '党员朋友圈',
    fields: () => ({}),
    groups: { text: '群组', screen: 'groupSearh' },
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
  notes: {
    look: 'note',
    title: () => '学习心得',
    endpoint: 'study/gained/gainedList',
    fields: () => ({}),
    groups: { text: '分组', screen: 'gainedGroupList' },
    publish: { screen: 'publish', pause: 30 },
  },
  noteGroup: {
    look: 'groupNote',
    title: group.title,
    endpoint: 'study/gained/gainedList',
    fields: group.fields,
    publish: { screen: 'publish' },
  },
} satisfies Record<string, PostFeed>
