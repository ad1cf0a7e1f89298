/*
 * Builds the forms for publishing. Each entry of the default export returns a form with starting
 * values, rows of fields and one action that sends them, reading the screen's params where it
 * needs them. The rows are mostly put together from `parts` and `target`, and the checks go by the
 * field names that these rows or the starting values fill, so a renamed field must be changed in
 * both places.
 */
import { filled } from '../../core/client/form_check'
import type { Vek } from '../../core/client/vek'
import { Gallery } from '../../core/kit/display/gallery'
import { plainText } from '../../core/kit/display/plain_text'
import { formScreen } from '../../core/kit/forms/form_screen'
import { type Action, form, rowsOf } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import type { ChosenGroup, GroupChoiceParams } from './group_choice'
import { empty, parts, send } from './post_parts'

/** Where it goes, and whether it tells its author. */
const target = (picker = 'lookGroup') =>
  rowsOf(
    {
      kind: 'choice',
      field: '$group',
      label: '选择群组',
      hint: '选择发布消息的分组',
      // The chooser learns which group is chosen so far. The names used here are lookGroup for
      // posts and classify for notes, and both must exist as screens.
      open: (vek, { groupId }) => vek.open(`${picker}.html`, { groupId } satisfies GroupChoiceParams),
      hears: {
        // The chooser's selectedGName becomes $group, the field that `nowhere` checks; type and
        // groupId are taken over beside it.
        toNames: ({ selectedGName, type, groupId }: ChosenGroup) => ({ $group: selectedGName, type, groupId }),
      },
    },
    { kind: 'tick', field: 'anonymous', label: '匿名' },
  )

/** The space of everybody. */
const everybody = (vek: Vek) => ({ groupId: vek.currentUser()?.tenantId, type: '2', $group: '公开' })

/**
 * Forms that start from `everybody` already have a $group and pass without a choice. The group and
 * note forms start without one, so there the member must choose.
 */
const nowhere = ['$group', '请选择要发送消息的群组'] as const

/**
 * Must be the same event name that usePosts listens for, or the list would not start anew after a
 * post.
 */
const published = { fires: 'published' }
const done = finish('发布成功', published)
/**
 * Spread after `send`, so its `save` replaces the endpoint for group messages while the texts of
 * `send` stay.
 */
const sendNote = { save: 'study/gained/sendMessage', done } satisfies Partial<Action>

export interface ForwardParams {
  /** 3 passes on a news item, anything else a course. */
  a: number | string
  /** Markup. */
  content: string
  /** Addresses of its pictures, as JSON. */
  imga: string
  /**
   * Goes out as forwardTypeId whichever is passed on, a course as well as a news item.
   */
  newsId: string
}

/**
 * The text and pictures are only drawn, so the member cannot change them here. Both are stored
 * twice, once as the forwarded content and once as realContent and images; the `empty` check looks
 * at realContent. Since `a` goes through Number, 3 and "3" both mean news.
 */
function forward(vek: Vek) {
  const { a, content, imga, newsId } = vek.params<ForwardParams>()
  const text = plainText(content)
  // JSON.parse throws on an empty string, so a missing or empty imga is read as an empty list.
  // Other values must be valid JSON.
  const pictures: string[] = JSON.parse(imga || '[]')
  return form({
    title: '转发',
    voice: 'alert',
    start: {
      ...everybody(vek),
      forwardTypeId: newsId,
      forwardType: Number(a) === 3 ? 'news' : 'course',
      forwardCountent: text,
      forwardImages: pictures,
      realContent: text,
      images: pictures,
    },
    rows: [
      [
        { kind: 'own', draw: () => <p class="px-4 pt-4 leading-relaxed wrap-anywhere whitespace-pre-line">{text}</p> },
        { kind: 'own', draw: () => <Gallery class="p-4" pictures={pictures} group /> },
      ],
      target(),
    ],
    actions: [{ ...send, checks: [nowhere, empty], done }],
  })
}

/** The forms by which members post, each with the space that it begins with. */
export default formScreen({
  // Has no row for a group, so the post stays in the space of everybody, and `nowhere` is not
  // checked.
  classic: vek =>
    form({
      title: '发布',
      voice: 'alert',
      start: { ...everybody(vek), anonymous: 0, speciaColumnId: vek.param('categoryId') },
      rows: [parts('这一刻的想法...', 'vedios')],
      actions: [{ ...send, save: 'reuse/group/sendMessage', checks: [empty], done: finish(undefined, published) }],
    }),
  circle: vek =>
    form({
      title: '互动',
      voice: 'alert',
      // A question asked in a special column also belongs to that column.
      start: { ...everybody(vek), speciaColumnId: vek.param('isSpecial') },
      rows: [parts('这一刻的想法...', 'vedios'), target()],
      actions: [{ ...send, checks: [nowhere, empty], done }],
    }),
  group() {
    // The pair from `target` is taken apart so that the choice stands above the text and the tick
    // below the pictures.
    const [inGroup, hidden] = target()
    // The text lies in `content` here, not in realContent, so the check names that field and
    // borrows only the message of `empty`.
    return form({
      title: '发布群组消息',
      voice: 'alert',
      start: { type: '', groupId: '' },
      rows: [
        [inGroup],
        [
          { kind: 'area', field: 'content', label: '内容', required: true, lines: 5 },
          { kind: 'pictures', field: 'images', label: '图片', hint: '图片不超过9张', atOnce: 'private' },
        ],
        [hidden],
      ],
      actions: [{ ...send, text: '发布', bar: false, checks: [nowhere, ['content', empty[1], filled]], done }],
    })
  },
  forward,
  // Starts with groupId 0 and type 9, the same values that the promises feed asks for. There is no
  // tick, so anonymous stays 0.
  promise: () =>
    form({
      title: '发布承诺',
      voice: 'alert',
      start: { groupId: 0, type: 9, anonymous: 0 },
      rows: [parts('我承诺...', 'vedios')],
      actions: [{ ...send, text: '发布', checks: [['realContent', '请填写内容']], done }],
    }),
  // groupId and type start as "0" but $group is not set, so `nowhere` still asks for a choice.
  note: () =>
    form({
      title: '写心得',
      voice: 'alert',
      start: { groupId: '0', type: '0' },
      rows: [parts('学习心得...'), target('classify')],
      actions: [{ ...send, ...sendNote, checks: [nowhere, empty] }],
    }),
  /** A note with its pictures only; it needs no group. */
  plainNote: () =>
    form({
      title: '写心得',
      voice: 'alert',
      start: { groupId: '' },
      rows: [
        [target('classify')[0]],
        [
          { kind: 'area', field: 'content', label: '内容', required: true, lines: 5 },
          { kind: 'pictures', field: 'images', label: '图片', hint: '图片不超过9张', atOnce: 'private' },
        ],
      ],
      actions: [
        {
          ...send,
          ...sendNote,
          checks: [['content', '请填写内容']],
          // Picks three values and leaves out $group and type, which the chooser also sets.
          fields: ({ groupId, content, images }) => ({ groupId, content, images }),
        },
      ],
    }),
})
