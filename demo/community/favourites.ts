import { type ContentKind, contentKinds } from '../../src/community/content_kinds'
import type { Endpoints } from '../answers'
import { articles } from '../home/articles'
import { notes } from './notes'
import { posts } from './posts'
import { givers } from './social'

export const favourites: Endpoints = {
  'favor/favorcount'({ tenant, user }) {
    const kept = ({ type, favorType = type }: ContentKind, records: { _id: string }[]) =>
      records.filter(({ _id }) => givers(tenant, 'favor', favorType, _id).has(user._id)).length
    return (
      kept(contentKinds.message, posts(tenant)) +
      kept(contentKinds.news, articles(tenant)) +
      kept(contentKinds.note, notes(tenant))
    )
  },
}
