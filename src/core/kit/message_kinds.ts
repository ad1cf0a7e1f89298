import type { Params } from '../../platform/windows/windows'
import { timedReading } from '../client/study_time'
import type { Vek } from '../client/vek'

/** What a message is about: the kind of record by its content code, and the record's id. */
export interface Subject {
  type: number | string
  typeId: string
}

interface Place {
  screen: string
  params?: (typeId: string) => Params
  /** The window's name, made of the screen's file name; without it the screen's path in its edition. */
  named?: (file: string, typeId: string) => string
}

export interface MessageKind extends Place {
  code: number
  /** The last code of a range that begins with `code`. */
  last?: number
  meaning: string
  /** Reading the screen counts as study. */
  timed?: boolean
  /** What only the server knows about the record; nothing opens when it names no place. */
  // biome-ignore lint/suspicious/noExplicitAny: every endpoint has an answer of its own
  ask?: { endpoint: string; field: string; read: (answer: any) => Partial<Place> | false }
}

const byFile = (file: string) => file
const affairModules = ['bespeak', 'simpleone', 'simpletwo']

export const revisedMessages: MessageKind[] = [
  { code: 1, meaning: '学习视频', screen: 'gaiban/study/videoSub', params: studyId => ({ studyId }) },
  { code: 2, meaning: '学习音频', screen: 'gaiban/study/voiceSub', params: studyId => ({ studyId }) },
  { code: 3, meaning: '学习文档', screen: 'gaiban/study/docSub', params: studyId => ({ studyId }) },
  { code: 4, meaning: '考试', screen: 'gaiban/exam/header' },
  { code: 80, meaning: '互动被评论', screen: 'gaiban/forum/messageDetail', params: messageId => ({ messageId }) },
  { code: 90, meaning: '心得被评论', screen: 'gaiban/study/gainedDetail', params: gainedId => ({ gainedId }) },
  { code: 99, meaning: '新闻', screen: 'gaiban/news/detail', params: newsId => ({ newsId }), timed: true },
  { code: 100, meaning: '评论被点赞', screen: 'gaiban/commentDetail', params: parentId => ({ parentId }) },
  { code: 101, meaning: '互动被点赞', screen: 'gaiban/forum/messageDetail', params: messageId => ({ messageId }) },
  { code: 401, meaning: '评论被回复', screen: 'gaiban/commentDetail', params: parentId => ({ parentId }) },
  { code: 701, meaning: '入群申请待审核', screen: 'gaiban/forum/groupDetail', params: groupId => ({ groupId }) },
  { code: 702, meaning: '入群申请已通过', screen: 'gaiban/forum/groupDetail', params: groupId => ({ groupId }) },
  { code: 709, meaning: '被移出群组', screen: 'gaiban/forum/groupDetail', params: groupId => ({ groupId }) },
  { code: 802, meaning: '书记信箱回复', screen: 'gaiban/manage/mailboxDetail', params: mailboxId => ({ mailboxId }) },
  { code: 811, meaning: '通知', screen: 'gaiban/manage/commentNotice', params: noticeId => ({ noticeId }) },
  { code: 812, meaning: '会议通知', screen: 'gaiban/manage/AnnouncDetail', params: noticeId => ({ noticeId }) },
  {
    code: 831,
    meaning: '活动报名提醒',
    screen: 'gaiban/manage/activityDetail',
    params: activityId => ({ activityId }),
  },
  {
    code: 850,
    last: 880,
    meaning: '会议消息',
    screen: 'gaiban/funmodule/conferActivities/meeting/myagenda',
    named: byFile,
    ask: {
      endpoint: 'app/conference/findbyConferId',
      field: 'conferId',
      // The hundreds of a meeting's type are its family.
      read: ({ entity }) => entity && { params: () => ({ type: Math.floor(Number(entity.type) / 100) }) },
    },
  },
  { code: 901, meaning: '党费缴纳提醒', screen: 'gaiban/mine/myMessage' },
  {
    code: 1101,
    meaning: '工作通知',
    screen: 'gaiban/manage/timin/timinDateil',
    params: timId => ({ timId }),
    named: (file, timId) => file + timId,
  },
  { code: 1200, meaning: '发展党员提示', screen: 'gaiban/mine/myMessage' },
  {
    code: 1201,
    meaning: '入党申请人待处理',
    screen: 'gaiban/manage/partyMemberDeveloper/joinApplyer',
    params: () => ({ type: 5 }),
    named: byFile,
  },
  {
    code: 1202,
    meaning: '我的入党进程',
    screen: 'gaiban/manage/partyMemberDeveloper/myjoinExperise',
    named: byFile,
  },
  { code: 1220, meaning: '工作计划提醒个人', screen: 'gaiban/manage/workPlan/finishWait', named: byFile },
  { code: 1221, meaning: '工作计划提醒支部', screen: 'gaiban/mine/myMessage' },
  {
    code: 1230,
    meaning: '事务办理',
    screen: '',
    ask: {
      endpoint: 'web/affair/fidAffById',
      field: 'affairId',
      // The server names the module's folder, and only these are modules.
      read: ({ data }) =>
        affairModules.includes(data?.tempCode) && {
          screen: `gaiban/funmodule/affair/${data.tempCode}/index`,
          params: () => ({ moduleCode: data.moduleCode }),
          named: () => data.moduleCode,
        },
    },
  },
]

export const classicMessages: MessageKind[] = [
  {
    code: 911,
    meaning: '流程节点待处理',
    screen: 'dy/theme/proposal/detail',
    params(typeId) {
      const [workflowId, workflowNodeId] = String(typeId).split(',')
      return { workflowId, workflowNodeId, state: '1', flowTitle: '节点处理' }
    },
    named: byFile,
  },
]

export function kindOf(kinds: MessageKind[], type: unknown): MessageKind | undefined {
  const wanted = Number(type)
  return kinds.find(({ code, last = code }) => wanted >= code && wanted <= last)
}

/** Opens the screen that a message is about; a code that the list does not know opens nothing. */
export function openSubject(vek: Vek, kinds: MessageKind[], { type, typeId }: Subject): void {
  const kind = kindOf(kinds, type)
  if (!kind) return
  const open = ({ screen, params, named }: Place) => {
    const [, ...path] = screen.split('/')
    const name = named ? named(path.at(-1)!, typeId) : path.join('/')
    const callbacks = kind.timed ? timedReading(vek, kind.code, typeId) : undefined
    vek.open(`/${screen}`, `${name}.html`, params?.(typeId), callbacks)
  }
  const { ask } = kind
  const follow = (answer: unknown) => {
    const place = answer && ask?.read(answer)
    if (place) open({ ...kind, ...place })
  }
  if (ask) vek.ajax(ask.endpoint, { [ask.field]: typeId }, follow)
  else open(kind)
}
