/*
 * Describes two read-only pages about one handed-in item: how it was audited, and what the
 * executor filled in. Both read the same record through `handedIn` and differ only in the title
 * and the blocks they make of it. `detailScreen` turns the descriptions into the screen.
 */
import type { Registry } from '../../core/client/download_store'
import { type DataResult, recordOf } from '../../core/client/records'
import { cacheKeys } from '../../core/client/session_store'
import { storedAddress } from '../../core/client/stored_files'
import { orNone } from '../../core/client/texts'
import type { Block, DetailKind, DetailPage } from '../../core/kit/details/detail_kind'
import { detailScreen } from '../../core/kit/details/detail_screen'
import { storedAttachments } from '../../core/kit/display/attachments'
import { amount, type HandedIn } from './task_record'

/** Executors hand in new files under old names, so each tap asks for the file again. */
const handedInFiles: Registry = {
  key: cacheKeys.labordownloads,
  id: '_id',
  path: 'downUrl',
  // `id` and `path` above name properties of the entry built here, so `_id` and `downUrl` must
  // keep these names in both places.
  entry: ({ id, name }, downUrl) => ({ _id: id, fileId: id, name, downUrl }),
  afresh: true,
  failed: '下载失败！',
}

/**
 * Thumbnails and previews come from the same ids in the same order, so an index means the same
 * picture in both. Without ids both are undefined.
 */
const pictures = (title: string, ids?: string[]): Block => ({
  title,
  mark: '（最多上传9张图片）',
  none: '暂无上传图片',
  pictures: ids?.map(id => storedAddress(id, 'square')),
  previews: ids?.map(id => storedAddress(id)),
})

/** What an executor handed in for one item of a task, or how it was audited. */
const handedIn = (title: string, blocks: (record: HandedIn) => DetailPage['blocks']) =>
  ({
    title,
    param: 'ids',
    // The page's `ids` parameter arrives here as the record's id. The key `record` is the name
    // under which the next function finds the answer.
    reads: missionExecuteSonId => ({ record: ['mission/getMissionExcuteSon', { missionExecuteSonId }, 'GET'] }),
    record: ({ record }) => recordOf<HandedIn>(record),
    pages: record => [{ blocks: blocks(record) }],
  }) satisfies DetailKind<HandedIn, { record: DataResult<HandedIn> }>

export default detailScreen({
  audit: handedIn('审核查看', ({ auditScore, auditDescribe, auditImgList }): (Block | false)[] => [
    { title: '审核分数', lines: [orNone(amount(auditScore, '分'))] },
    { title: '描述', lines: [orNone(auditDescribe)] },
    pictures('上传图片', auditImgList),
  ]),
  content: handedIn('填报', ({ content, imgList, filePathList, fileNameList }): (Block | false)[] => [
    { title: '填报内容', lines: [orNone(content)] },
    pictures('填报图片', imgList),
    {
      title: '上传文件',
      none: '暂无上传附件',
      files: storedAttachments(filePathList, fileNameList).map(file => ({ ...file, fileId: file.id })),
      registry: handedInFiles,
    },
  ]),
})
