import { revisedComments } from '../../community/comments/comment_screens'
import { contentKinds } from '../../community/content_kinds'
import { ArticleBody } from '../../community/detail/article_body'
import { type ContentDetail, contentScreen } from '../../community/detail/content_screen'
import { ReactionButton } from '../../community/reaction_button'
import { libraryDownloads, notedEntries } from '../../core/client/download_store'
import { same } from '../../core/client/records'
import { storedAddress } from '../../core/client/stored_files'
import { studied, type TimeReport } from '../../core/client/study_time'
import { DocumentFile } from './document_file'
import type { KeptItem, StudyItem } from './study_item'
import { StudyPlayer } from './study_player'

type Kind = 'audio' | 'video'

/** What is told of an item, with its player on top. */
function studyBody(kind: Kind, item: StudyItem, report?: TimeReport, marks?: boolean, played = true) {
  const { _id, title, createTime, content, banner } = item
  const slots = {
    above: () =>
      played && [
        kind === 'audio' && banner && <img class="w-full rounded-lg" src={storedAddress(banner)} alt="" />,
        <StudyPlayer key={_id} kind={kind} item={item} report={report} failures />,
      ],
    // How things stand; nobody likes or keeps the item from here.
    default: () =>
      marks && (
        <footer class="flex justify-end text-sm text-muted">
          <ReactionButton mark="favor" kind={contentKinds[kind]} record={item} bare still />
          <ReactionButton mark="zan" kind={contentKinds[kind]} record={item} still />
        </footer>
      ),
  }
  return <ArticleBody title={title} time={createTime} text={content} v-slots={slots} />
}

const shared = { id: ['studyId'], kept: true } satisfies Partial<ContentDetail<StudyItem>>
const byField = (studyId: string) => ['study/queryStudyById', { studyId }] as const
const byPath = (id: string) => [`study/${encodeURIComponent(id)}`, {}] as const

/** What has been downloaded plays from the phone, whatever the network does. */
function noted(id: string): StudyItem | undefined {
  const item = notedEntries<KeptItem>(libraryDownloads.key).find(({ typeId }) => same(typeId, id))
  return item && { ...item, _id: id, createTime: '', fileid: '', fileidUrl: '', size: undefined }
}

/** An item that members like, keep and comment on. */
const whole = (kind: Kind, title: string): ContentDetail<StudyItem> => ({
  ...shared,
  title,
  find: byField,
  noted,
  body: item => studyBody(kind, item, studied(contentKinds[kind].type, item._id)),
  social: { kind: contentKinds[kind], screens: revisedComments('study'), write: '/gaiban/study/addComments' },
})

/** Time with a film of the categories; the report is kept until it has arrived. */
const filmTime = (typeId: string): TimeReport => ({
  endpoint: 'app/score/insertRecordMessage',
  fields: { type: 1, typeId, time: 0, libSore: 1 },
  noload: true,
  force: true,
})

const document = {
  ...shared,
  title: '学习文档',
  body: item => <DocumentFile item={item} />,
} satisfies Partial<ContentDetail<StudyItem>>

export default contentScreen({
  video: whole('video', '视频详情'),
  audio: whole('audio', '音频详情'),
  /** Also shows how party work is done, which comes with a type: true for a film, 2 for a chart without one. */
  plainVideo: {
    ...shared,
    title: vek => (same(vek.param('type'), 2) ? '流程图' : '视频详情'),
    find: (id, vek) =>
      vek.param('type') ? [`varnostudy/queryStudyById?studyId=${encodeURIComponent(id)}`, {}] : byPath(id),
    body(item, vek) {
      const type = vek.param<unknown>('type')
      return studyBody('video', item, type ? undefined : filmTime(item._id), true, !same(type, 2))
    },
  },
  plainAudio: {
    ...shared,
    title: '音频详情',
    find: byPath,
    body: item => studyBody('audio', item, studied(2, item._id), true),
  },
  studyDocument: { ...document, find: byField },
  plainDocument: { ...document, find: byPath },
} satisfies Record<string, ContentDetail<StudyItem>>)
