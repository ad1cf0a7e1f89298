/*
 * A page for trying out pickers and other screens by hand. `trials` lists what to open and with
 * which parameters; tapping a cell opens that window and remembers the trial in `opened`. What
 * comes back, by an event or by an offered function, is stored under that trial, printed below its
 * cell and merged into the parameters at the next opening. So a picker can be seen both empty and
 * with an earlier choice.
 */
import { Cell, CellGroup } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import type { Params } from '../../platform/windows/windows'

interface Trial {
  name: string
  /**
   * Written without the leading slash, which `open` adds; it may carry a query string.
   */
  path: string
  /** The window id, where a picker looks for it; otherwise the file name. */
  id?: string
  /** What a form would pass. */
  params?: Params
  /** The event that brings the choice back; some pickers run a function instead, and some hand nothing back. */
  event?: string
  /** What the form passes when it opens the picker again; the detail itself when left out. */
  // biome-ignore lint/suspicious/noExplicitAny: every picker has a detail of its own
  again?: (detail: any) => Params
}

/**
 * Three of the people pickers start from this same branch.
 */
const branch = { peoplesectionid: '2002', peoplesection: '机关党总支' }
/**
 * Handed in as `selectArr`, the list from which the pickers for `peopleType` 1 and 2 offer their
 * choices.
 */
const people = [
  { id: '30001', name: '陈建国' },
  { id: '30002', name: '刘晓梅' },
  { id: '30006', name: '马瑞' },
]
/**
 * These pickers answer with `{ obj: { name, _id } }` but read the earlier choice from `selecteId`.
 * A detail with `_id` '30002' therefore becomes `{ selecteId: '30002' }`, which marks 刘晓梅 the next
 * time.
 */
const person = ({ obj }: { obj: { _id: string } }) => ({ selecteId: obj._id })

/**
 * Shared by the two launch trials, which differ in their path and in `modelType`, 1 or 2.
 */
const category = {
  type: 0,
  classifystate: '701200',
  classifystateText: '党员大会',
  actCode: 'threeLessonsDangYuanDaHui',
}

/**
 * The cells appear in this order. Names must stay unique because they are also the keys of the
 * cells.
 */
const trials: Trial[] = [
  {
    name: '三会一课',
    path: 'dy/theme/meets/list',
    params: { allid: '7012', alname: '三会一课', frameworkType: 0, actCode: 'threeLessons', modelType: 1 },
  },
  { name: '发起党员大会', path: 'dy/theme/meets/launch', params: { ...category, modelType: 1 } },
  { name: '补录党员大会', path: 'dy/theme/meets/addoldmeets/launch', params: { ...category, modelType: 2 } },
  { name: '党员查询', path: 'dy/manage/partyMember/list' },
  {
    name: '组织关系批量接转',
    path: 'dy/manage/organizationTranser/index?actCode=organizationTranser&frameworkType=0',
  },
  {
    name: '共青团组织',
    path: 'dy/manage/organization/memberleague',
    params: { frameworkType: 2, actCode: 'youthUnionLook' },
  },
  { name: '通知人员', path: 'dy/manage/inform/joinpeople', params: { actCode: 'inform' }, event: 'joinpeople' },
  {
    name: '接转人员',
    path: 'dy/manage/organizationTranser/joinpeople',
    params: { actCode: 'organizationTranser' },
    event: 'joinpeople',
  },
  { name: '活动参加人员', path: 'dy/theme/activity/joinpeople', params: branch, event: 'joinpeople' },
  { name: '会议参加人员', path: 'dy/theme/meets/joinpeople', params: branch, event: 'joinpeople' },
  {
    name: '会议参加人员（新版）',
    path: 'gaiban/funmodule/conferActivities/meeting/joinpeople',
    params: branch,
    event: 'joinpeople',
  },
  { name: '会议室参加人员', path: 'gaiban/manage/room/joinpeople', event: 'joinpeople' },
  {
    name: '纪要人',
    path: 'dy/theme/summary/people',
    params: { peopleType: 1, selectArr: people },
    event: 'summaryPeople',
    again: person,
  },
  {
    name: '主持人',
    path: 'dy/theme/summary/people',
    params: { peopleType: 2, selectArr: people },
    event: 'hostPeople',
    again: person,
  },
  { name: '会议支部', path: 'dy/theme/meets/generalBranch', params: { actCode: 'meets' }, event: 'toBumen' },
  {
    name: '会议支部（新版）',
    path: 'gaiban/funmodule/conferActivities/meeting/generalBranch',
    params: { type: 1 },
    event: 'toBumen',
  },
  { name: '活动支部', path: 'dy/theme/activity/generalBranch', params: { actCode: 'activity' }, event: 'toBumen' },
  {
    name: '接转目标支部',
    path: 'dy/manage/organizationTranser/generalBranch',
    params: { actCode: 'organizationTranser' },
    event: 'toBumen',
  },
  { name: '查询组织', path: 'dy/manage/partyMember/generalBranch', event: 'toBumen' },
  { name: '转入支部', path: 'dy/manage/connectionTransfer/bumenList', params: { parentId: 0 }, event: 'toNames' },
  {
    name: '接收支部',
    path: 'gaiban/manage/connectionTransfer/bumenListByCode',
    params: { actCode: 'InPartyOrganization' },
    event: 'toNames',
  },
  { name: '发布单位', path: 'gaiban/manage/notice/abumByCodeList', params: { actCode: 'Orglife' }, event: 'toBumen' },
  {
    name: '通知接收人',
    path: 'gaiban/manage/notice/bumByCodeList',
    params: { actCode: 'addnotice', ids: '', names: '' },
    event: 'toNames',
  },
  { name: '全部人员', path: 'gaiban/manage/person-List-select', event: 'toNames' },
  { name: '党支部（按字母）', path: 'gaiban/manage/bumen-list-select' },
  { name: '简易接转申请（再开本页）', path: 'dy/organization/trial', id: 'transferApplication.html' },
  { name: '简易接转的支部（在其中）', path: 'gaiban/manage/trans/bumenList', params: { parentId: 0 } },
  { name: '支部目录', path: 'gaiban/manage/bumByCodeList', params: { actCode: 'Orglife' } },
  { name: '支部动态', path: 'gaiban/manage/bumenList', params: { parentId: 0 } },
]

/** Opens every picker as a form would, shows what comes back and hands it in again the next time. */
export default defineComponent(() => {
  const vek = useVek()
  // Keyed by the trial object itself, not by its event, as many trials share one event name. Being
  // shallow, it redraws the page when an entry is set but leaves the details as the plain objects
  // that came in.
  const details = shallowReactive(new Map<Trial, Params>())
  // The callbacks below read this when an answer arrives, so an answer counts for the trial opened
  // last.
  let opened: Trial

  // Trials without an event add nothing to the list, and the set leaves one listener for each
  // name, although `joinpeople` alone stands in six trials.
  for (const event of new Set(trials.flatMap(({ event }) => event ?? []))) {
    vek.window.on(event, detail => details.set(opened, detail))
  }
  // Pickers that call a function pass id and name separately; they are stored as one object, so
  // that the next opening can spread them like an event's detail.
  const take = (id: string, name: string) => details.set(opened, { id, name })
  vek.window.offer({ setBum: take, setbum: take, closeMePrent() {} })
  function open(trial: Trial): void {
    // Without an id of its own a window is called after the last part of its path, with the query
    // cut off: 'dy/manage/organizationTranser/index?actCode=…' gives 'index.html'.
    const { path, id = `${path.split('?')[0].split('/').at(-1)}.html`, params, again = detail => detail } = trial
    opened = trial
    const before = details.get(trial)
    // What came back is spread last and so wins over the fixed parameters of the same name; on the
    // first opening there is nothing to add.
    vek.open(`/${path}`, id, { ...params, ...(before && again(before)) })
  }
  /** A choice of thousands would fill the page. */
  const told = (detail?: Params) => {
    const text = detail ? JSON.stringify(detail) : ''
    return text.length > 300 ? `${text.slice(0, 300)}…` : text
  }

  return () => (
    <Page title="组织工具" ground>
      <CellGroup>
        {trials.map(trial => (
          <Cell key={trial.name} title={trial.name} isLink onClick={() => open(trial)}>
            {{ label: () => <span class="break-all">{told(details.get(trial))}</span> }}
          </Cell>
        ))}
      </CellGroup>
    </Page>
  )
})
