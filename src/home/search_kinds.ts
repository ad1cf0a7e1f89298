import type { Vek } from '../core/client/vek'
import type { Params } from '../platform/windows/windows'

export interface Hit {
  _id: string
  title: string
  /** Kind of the module that it belongs to. */
  functionType: number | string
  functionLogo?: string
  createTime: string
}

interface Kind {
  label: string
  page: string
  /** The parameter that takes the hit's id. */
  id: string
  /** Asks the server for the other parameters of the screen. */
  ask?: (vek: Vek, id: string, then: (more: Params) => void) => void
}

/** A meeting is told who launched it and which module it belongs to; the server knows. */
function askMeeting(vek: Vek, conferenceId: string, then: (more: Params) => void): void {
  vek.ajax<{ data?: Params }>('reuseFunctionCategory/getConferenceRelevantParameter', { conferenceId }, answer => {
    if (!answer?.data) return
    const { userId, type, classifystate, classifystateText, actCode } = answer.data
    then({ userId, type, classifystate, classifystateText, actCode, modelType: 1 })
  })
}

const article = { page: 'theme/imgtext/imgtext', id: 'newsId' }
const activity = { label: '活动', page: 'theme/activity/detail', id: 'activityid' }
const meeting = { label: '会议', page: 'theme/meets/detail', id: 'detaillsId', ask: askMeeting }
const notice = { label: '通知公告', page: 'manage/inform/detail', id: 'detailid' }
const libraryItem = { page: 'theme/imgtext/lilbraryNews', id: 'newsId' }

export const searchKinds: Record<string, Kind | undefined> = {
  1: { label: '新闻', ...article },
  3: activity,
  4: meeting,
  5: { label: '论坛', page: 'theme/interaction/messageDetail', id: 'messageId' },
  6: activity,
  7: { label: '活动', ...article },
  8: { label: '奖惩', page: 'theme/honour/sectiondetail', id: 'activityid' },
  9: { label: '奖惩', page: 'theme/honour/peopledetail', id: 'activityid' },
  10: notice,
  11: notice,
  12: { label: '学习', page: 'theme/studys/curriculumDetail', id: 'curriclumid' },
  13: { label: '信箱', page: 'theme/consultation/mailboxDetail', id: 'mailboxId' },
  15: { label: '本地资源库', ...libraryItem },
  16: { label: '网络学习资源库', ...libraryItem },
  18: { label: '网络新闻资源库', page: 'theme/imgtext/librarydetail', id: 'newsId' },
  19: { label: '任务', page: 'theme/task/detail', id: 'dId' },
}

export function openHit(vek: Vek, { page, id, ask }: Kind, hit: Hit): void {
  const open = (more?: Params) => vek.open(`/dy/${page}`, `${page.split('/').at(-1)}.html`, { [id]: hit._id, ...more })
  if (ask) ask(vek, hit._id, open)
  else open()
}
