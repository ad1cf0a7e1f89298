import type { UserRecord } from '../core/client/records'
import { saysNone } from '../core/client/records'
import type { Fields } from '../core/client/request_client'
import type { Tile } from '../core/kit/display/tile_menu'
import { readPage } from '../core/kit/lists/pages'
import type { Params } from '../platform/windows/windows'
import type { TodayScore } from './points/today'

/** What the personal screens are opened with. */
export interface MineParams {
  /** The personal tab stands on a screen of its own, which can be left. */
  isBack?: boolean
  /** "true" when a pattern takes the place of another. */
  ischange?: string
}

/** A control and the screen that it opens. */
export interface Entry extends Tile {
  page: string
  /** Id of the window; the page's path when left out. */
  id?: string
  params?: (user: UserRecord) => Params
  /** A member without a branch is led to apply for one instead. */
  ofBranch?: boolean
  /** Carries a dot while notices wait. */
  forNotices?: boolean
}

interface Reward {
  name: string
  toname: string
}

/** What the server tells the tab. */
export interface Told {
  today?: TodayScore
  /** Points of all time. */
  total?: number
  personRank?: number | string
  branchRank?: number | string
  courses?: number
  favourites?: number
  /** The latest reward or punishment. */
  reward?: Reward | null
  notices: boolean
}

/** One request, and the parts of the screen that its answer fills. */
interface Ask {
  endpoint: string
  fields?: (user: UserRecord) => Fields
  silent?: boolean
  /** The rank that it tells. */
  rank?: 'personRank' | 'branchRank'
  // biome-ignore lint/suspicious/noExplicitAny: every endpoint has an answer of its own
  read: (answer: any) => Partial<Told>
}

export interface PersonalTab {
  header: Entry[]
  /** Stands in the place of the branch for a member who has none. */
  noBranch: string
  branchOf: (user: UserRecord) => string | undefined
  /** Asked when the tab loads. */
  once: Ask[]
  /** Asked then, and again each time the tab reloads. */
  again: Ask[]
  /** The points box shows the total instead of the stars. */
  totals?: boolean
  dashboard: Entry
  ranks: (Entry & { value: 'personRank' | 'branchRank' })[]
  /** A grid of entries, `columns` wide. */
  menu?: Entry[]
  columns?: number
  /** Live counts, and entries beside them. */
  study?: { title?: string; entries: Entry[] }
  rewards?: Entry
}

const rank = ({ data }: { data?: { sort?: number } }) => data && (data.sort ?? '--')

const asks = {
  today: { endpoint: 'app/ScorePartyMember/getTodayScoreByUserId', read: ({ data }) => ({ today: data }) },
  courses: {
    endpoint: 'app/curriculumrecord/queryByPersonalBaesId',
    read: answer => ({ courses: readPage(answer)?.items.length }),
  },
  favourites: {
    endpoint: 'favor/favorcount',
    read: count => ({ favourites: /^\d*$/.test(count) ? Number(count) : undefined }),
  },
  reward: {
    endpoint: 'outcome/query',
    fields: () => ({ page: 1, size: 1 }),
    read(answer): Partial<Told> {
      const rewards = readPage<Reward>(answer)?.items
      return { reward: rewards && (rewards[0] ?? null) }
    },
  },
  notices: { endpoint: 'notice/findNotUser', read: ({ data }) => ({ notices: !!data }) },
  personRank: {
    endpoint: 'app/score/getUserCharts',
    fields: () => ({ page: 1 }),
    silent: true,
    rank: 'personRank',
    read: (answer): Partial<Told> => ({
      personRank: rank(answer),
      total: answer.data && (answer.data.user?.totalScore ?? 0),
    }),
  },
  ownRank: {
    endpoint: 'app/score/getUserRank',
    rank: 'personRank',
    read: answer => ({ personRank: saysNone(answer) ? '--' : answer.data }),
  },
  branchRank: {
    endpoint: 'app/score/getRankBumen',
    rank: 'branchRank',
    read: answer => ({ branchRank: rank(answer) }),
  },
  total: {
    endpoint: 'app/score/getTotalScore',
    fields: ({ _id }) => ({ userId: _id }),
    read: answer => ({ total: saysNone(answer) ? 0 : answer.data }),
  },
} satisfies Record<string, Ask>

const contacts: Entry = { label: '通讯录', icon: 'contacts', page: '../mine/personList.html' }
const profile: Entry = { label: '个人资料', icon: 'card', page: '../mine/material.html' }
const settings: Entry = { label: '设置', icon: 'settings', page: '../mine/settings.html' }
const messages: Entry = { label: '消息', icon: 'message', page: '../mine/myMessage.html' }

const dashboard: Entry = { label: 'GO', icon: 'points', page: 'discuss.html' }

const ranks = (params?: Entry['params']): PersonalTab['ranks'] => [
  {
    label: '个人排名',
    icon: 'trophy',
    value: 'personRank',
    page: '../mine/scoreRankUser.html',
    id: 'scoreRankUser.html',
  },
  {
    label: '支部排名',
    icon: 'podium',
    value: 'branchRank',
    page: '../mine/scoreRankBumen.html',
    id: 'scoreRankBumen.html',
    params,
  },
]

/** The study pages lie in the revised edition's folder, which each edition names in its own way. */
const study = (folder: string): Entry => ({
  label: '我的学习',
  icon: 'study',
  page: `${folder}/funmodule/studys/myStudys.html`,
})
const downloads = (folder: string): Entry => ({
  label: '我的下载',
  icon: 'download',
  page: `${folder}/funmodule/studys/offLineCourse.html`,
})

const partyBranch = ({ partyBumenName, bumenName }: UserRecord) => partyBumenName || bumenName

const revised: PersonalTab = {
  header: [contacts, profile, settings],
  noBranch: '所属支部:----',
  branchOf: partyBranch,
  once: [asks.today, asks.courses, asks.favourites, asks.reward, asks.notices],
  again: [asks.personRank, asks.branchRank],
  dashboard,
  ranks: ranks(),
  columns: 5,
  menu: [
    {
      label: '我的支部',
      icon: 'flag',
      page: '../mine/bumenMine.html',
      params: ({ bumenId }) => ({ bumenId }),
      ofBranch: true,
    },
    {
      label: '我的通知',
      icon: 'bell',
      page: '../manage/Newnotice.html',
      id: 'Newnotice.html',
      forNotices: true,
    },
    { label: '我的工作', icon: 'work', page: '../manage/workPlan/workPlanList.html' },
    { label: '我的党费', icon: 'wallet', page: '../manage/Party_pay.html' },
    { label: '我的消息', icon: 'message', page: '../mine/myMessage.html' },
  ],
  study: {
    title: '我的学习',
    entries: [
      study('..'),
      { label: '我的收藏', icon: 'star', page: '../mine/myfavor.html' },
      {
        label: '我的积分',
        icon: 'points',
        page: '../mine/scoreDetailUser.html',
        params: ({ _id, name }) => ({ userId: _id, userName: name }),
      },
      downloads('..'),
    ],
  },
  rewards: { label: '我的奖惩', icon: 'award', page: '../mine/myreward.html' },
}

const revisedFolder = '../../gaiban'
const ownBranch: Entry['params'] = ({ bumenId }) => ({ bumenId })
const notices: Entry = { label: '通知公告', icon: 'bell', page: '../manage/inform/list.html', id: 'list.html' }
const yearReport: Entry = { label: '我的年度报告', icon: 'report', page: '../manage/yearParty/index.html' }
const collection: Entry = { label: '我的收藏', icon: 'star', page: '../mine/myCollection.html' }

const classic: PersonalTab = {
  header: [contacts, profile, settings, messages],
  noBranch: '----',
  branchOf: partyBranch,
  once: [asks.today, asks.courses, asks.favourites],
  again: [asks.personRank, asks.branchRank],
  dashboard,
  ranks: ranks(ownBranch),
  study: { entries: [notices, study(revisedFolder), collection, downloads(revisedFolder), yearReport] },
}

const classicTotals: PersonalTab = {
  header: [contacts, profile, settings],
  noBranch: '所属支部:----',
  branchOf: ({ bumenName }) => bumenName,
  once: [],
  again: [asks.ownRank, asks.branchRank, asks.total, asks.today],
  totals: true,
  dashboard,
  ranks: ranks(ownBranch),
  menu: [
    notices,
    { label: '我的课程', icon: 'study', page: `${revisedFolder}/funmodule/studys/mycurriclum.html` },
    { label: '消息中心', icon: 'message', page: '../mine/myMessage.html' },
    { label: '我的党费', icon: 'wallet', page: '../manage/partyPay/Party_pay.html' },
    { ...collection, id: 'myCollection.html' },
    {
      label: '积分商城',
      icon: 'shop',
      page: '../mine/shoppingMall.html',
      id: 'shoppingMall.html',
      params: () => ({ pagename: '积分商城' }),
    },
    { label: '智能问答', icon: 'question', page: '../manage/IntelligentQA/index.html', id: 'IntelligentQA/index.html' },
    { ...yearReport, id: 'yearParty' },
  ],
}

export const personalTabs = { classic, classicTotals, revised }
