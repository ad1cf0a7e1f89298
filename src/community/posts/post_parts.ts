import { type Action, rowsOf } from '../../core/kit/forms/record_form'

/** What a post consists of: a text with nine pictures or one film. */
export const parts = (hint: string, film?: 'vedios') =>
  rowsOf(
    { kind: 'area', field: 'realContent', label: '', hint, lines: 5, first: true },
    { kind: 'pictures', field: 'images', label: '', film, addFirst: true },
  )

export const empty = ['realContent', '请填写消息内容'] as const

export const send = { text: '发表', bar: true, save: 'group/sendMessage', failed: '发布失败' } satisfies Partial<Action>
