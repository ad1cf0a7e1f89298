import { type Params, topWindow } from '../../platform/windows/windows'
import { timedReading } from '../client/study_time'
import type { Vek } from '../client/vek'

/** What a message or a favourite is about: the kind of record by its code, and the record's id. */
export interface Subject {
  type: number | string
  typeId: string
  title?: string
  content?: string
}

/** Where a record is shown. */
export interface Place {
  screen?: string
  /** The parameter that takes the record's id, or all of them. */
  params?: string | ((subject: Subject) => Params)
  /** The window's name; without it that of the screen's file. */
  id?: string | ((subject: Subject) => string)
  /** Reading the screen counts as study. */
  timed?: true
  /** What only the server knows about the record; nothing opens when it names no place. */
  // biome-ignore lint/suspicious/noExplicitAny: every endpoint has an answer of its own
  ask?: { endpoint: string; field: string; read: (answer: any, subject: Subject) => Place | false | undefined }
}

/** What a list of subjects does with each kind. */
export interface Reader {
  opens: Record<number, Place>
  /** Kinds that are only spoken of; null stands for the message's own text. */
  says?: Record<number, string | null>
  /** Said of any other kind. */
  unknown?: string
}

/** A screen of the revised edition, whose window goes by the path. */
const revised = (path: string, params?: Place['params']): Place => ({ screen: `gaiban/${path}`, params, id: path })

const byFile = ({ id: _, ...place }: Place): Place => place

const affairModules = ['bespeak', 'simpleone', 'simpletwo']

const group = revised('forum/groupDetail', 'groupId')
const post = revised('forum/messageDetail', 'messageId')
const comment = revised('commentDetail', 'parentId')
const note = revised('study/gainedDetail', 'gainedId')
const video = revised('study/videoSub', 'studyId')
const audio = revised('study/voiceSub', 'studyId')
const news: Place = { ...revised('news/detail', 'newsId'), timed: true }
const messageCentre = revised('mine/myMessage')

/** Meetings of all kinds, whose codes go up to 880. */
const firstMeeting = 850

/** What messages of the revised edition are about. */
const revisedWork: Record<number, Place> = {
  4: revised('exam/header'),
  701: group,
  702: group,
  709: group,
  802: revised('manage/mailboxDetail', 'mailboxId'),
  811: revised('manage/commentNotice', 'noticeId'),
  812: revised('manage/AnnouncDetail', 'noticeId'),
  831: revised('manage/activityDetail', 'activityId'),
  [firstMeeting]: {
    screen: 'gaiban/funmodule/conferActivities/meeting/myagenda',
    ask: {
      endpoint: 'app/conference/findbyConferId',
      field: 'conferId',
      // The hundreds of a meeting's type are its family.
      read: ({ entity }): Place | undefined =>
        entity && { params: () => ({ type: Math.floor(Number(entity.type) / 100) }) },
    },
  },
  1201: { screen: 'gaiban/manage/partyMemberDeveloper/joinApplyer', params: () => ({ type: 5 }) },
  1202: { screen: 'gaiban/manage/partyMemberDeveloper/myjoinExperise' },
  1220: { screen: 'gaiban/manage/workPlan/finishWait' },
  1230: {
    ask: {
      endpoint: 'web/affair/fidAffById',
      field: 'affairId',
      // The server names the module's folder, and only these are modules.
      read: ({ data }): Place | false =>
        affairModules.includes(data?.tempCode) && {
          screen: `gaiban/funmodule/affair/${data.tempCode}/index`,
          params: () => ({ moduleCode: data.moduleCode }),
          id: data.moduleCode,
        },
    },
  },
}

/** A meeting is told who launched it and which module it belongs to. */
export const classicMeeting: Place = {
  screen: 'dy/theme/meets/detail',
  ask: {
    endpoint: 'reuseFunctionCategory/getConferenceRelevantParameter',
    field: 'conferenceId',
    read({ data }, { typeId: detaillsId }) {
      if (!data) return
      const { userId, type, classifystate, classifystateText, actCode } = data
      const params = { detaillsId, userId, type, classifystate, classifystateText, actCode, modelType: 1 }
      return { params: () => params }
    },
  },
}

const feeReminder = '党费缴纳提醒不支持点击奥！'

export const readers = {
  revisedPush: {
    opens: {
      ...revisedWork,
      1: video,
      2: audio,
      3: revised('study/docSub', 'studyId'),
      80: post,
      90: note,
      99: news,
      100: comment,
      101: post,
      401: comment,
      901: messageCentre,
      1200: messageCentre,
      1221: messageCentre,
      1101: { screen: 'gaiban/manage/timin/timinDateil', params: 'timId', id: ({ typeId }) => `timinDateil${typeId}` },
    },
  },
  classicPush: {
    opens: {
      911: {
        screen: 'dy/theme/proposal/detail',
        params({ typeId }) {
          const [workflowId, workflowNodeId] = String(typeId).split(',')
          return { workflowId, workflowNodeId, state: '1', flowTitle: '节点处理' }
        },
      },
    },
  },
  revisedMessages: {
    opens: { ...revisedWork, 4: { screen: 'gaiban/exam/header', id: '../exam/header' } },
    says: { 900: null, 901: feeReminder, 1200: null, 1221: null },
    unknown: '不支持的消息类型!',
  },
  classicMessages: {
    opens: {
      4: { screen: 'gaiban/exam/header' },
      802: { screen: 'dy/theme/consultation/mailboxDetail', params: 'mailboxId' },
      811: { screen: 'dy/manage/inform/detail', params: 'detailid' },
      831: { screen: 'dy/theme/activity/detail', params: 'activityid' },
      [firstMeeting]: classicMeeting,
      1201: { screen: 'dy/manage/partyMemberDeveloper/joinApplyer', params: () => ({ type: 5 }) },
      1202: { screen: 'dy/manage/partyMemberDeveloper/myjoinExperise' },
      1600: { screen: 'dy/theme/task/detail', params: 'dId', id: 'task/detail' },
    },
    says: { 900: null, 901: feeReminder, 1200: null },
  },
  revisedFavourites: {
    opens: { 1: byFile(video), 2: byFile(audio), 91: byFile(note), 99: byFile(news), 101: byFile(post) },
  },
  classicFavourites: {
    opens: {
      101: { screen: 'dy/theme/interaction/messageDetail', params: 'messageId' },
      999: { screen: 'dy/theme/imgtext/imgtext', params: ({ typeId, title }) => ({ newsId: typeId, titles: title }) },
      1001: { screen: 'dy/theme/studys/curriculumDetail', params: 'curriclumid' },
    },
  },
} satisfies Record<string, Reader>

/** Opens the screen of one record. */
export function openPlace(vek: Vek, place: Place, subject: Subject): void {
  const open = ({ screen = '', params, id, timed }: Place) => {
    const { type, typeId } = subject
    const given = typeof params === 'string' ? { [params]: typeId } : params?.(subject)
    const top = topWindow()
    // Back would lead from a second one to the old state.
    if (top?.path === screen && JSON.stringify(top.params) === JSON.stringify(given ?? {})) return top.refresh()
    const timer = timed && timedReading(vek, Number(type), typeId)
    const name = typeof id === 'function' ? id(subject) : id
    vek.open(`/${screen}`, name && `${name}.html`, given, timer)
  }
  const { ask } = place
  if (!ask) return open(place)
  vek.ajax(ask.endpoint, { [ask.field]: subject.typeId }, answer => {
    const found = answer && ask.read(answer, subject)
    if (found) open({ ...place, ...found })
  })
}

/** Opens what a message or a favourite is about, or says what there is to say of it. */
export function openSubject(vek: Vek, { opens, says = {}, unknown }: Reader, subject: Subject): void {
  const type = Number(subject.type)
  const place = opens[type >= firstMeeting && type <= 880 ? firstMeeting : type]
  if (place) return openPlace(vek, place, subject)
  const text = type in says ? (says[type] ?? subject.content) : unknown
  if (text) vek.alert(text)
}
