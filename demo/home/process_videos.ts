/*
 * Turns a table of processes and their steps into two records each, one for a video and one for a
 * flow chart, and answers the list and the detail page from them. The pictures are SVG text put
 * together here: a cover travels inside the record as a data address, while a chart is stored as a
 * file and known by its id. All records are made once, when the module loads, and are the same for
 * every tenant.
 */
import type { Item } from '../../src/home/process_videos'
import { byId, type Endpoints, query } from '../answers'
import { storeDrawing } from '../phone/files'
import { daysAgo } from '../tenant/module_records'
import { two } from '../tenant/tenant'

/** How party work is done, step by step: each process is told in a video and drawn as a flow chart. */
const processes: [title: string, steps: string[]][] = [
  [
    '发展党员工作流程',
    ['递交申请', '组织谈话', '确定积极分子', '培养考察', '发展对象', '支部大会', '上级审批', '预备党员'],
  ],
  ['预备党员转正流程', ['提出申请', '小组意见', '支委审查', '支部大会', '上级审批', '归档']],
  ['支部党员大会怎么开', ['确定议题', '通知党员', '清点人数', '讨论表决', '形成决议', '整理记录']],
  ['支部委员会议事规则', ['书记提议', '委员酝酿', '会议讨论', '表决决定', '分工落实']],
  ['党课组织流程', ['选定主题', '准备教案', '发布通知', '集中授课', '交流讨论', '上传资料']],
  ['组织生活会流程', ['学习准备', '谈心谈话', '撰写材料', '召开会议', '整改落实']],
  ['民主评议党员流程', ['学习动员', '个人自评', '党员互评', '民主测评', '组织评定', '结果反馈']],
  ['换届选举工作流程', ['请示上级', '酝酿候选人', '筹备大会', '投票选举', '报批结果', '交接工作']],
  ['党费收缴与使用', ['核定基数', '按月缴纳', '登记入账', '上缴上级', '公示使用']],
  ['组织关系转接流程', ['提出申请', '支部同意', '开具介绍信', '接收审核', '报到编组']],
  ['主题党日活动流程', ['制定方案', '发布活动', '报名签到', '开展活动', '总结宣传']],
  ['民主生活会流程', ['征求意见', '谈心谈话', '对照检查', '批评互评', '通报整改']],
]

const ground = ['#b3382c', '#c2673a', '#7a4b8f', '#2f6f8f', '#3d7d5a', '#8a6a2f']

/**
 * `at` picks the background, which the play triangle repeats so that it looks cut out of the white
 * disc. After six colours they start again.
 */
function cover(title: string, at: number): string {
  const markup = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 200"><rect width="300" height="200" fill="${ground[at % ground.length]}"/><path d="M0 150Q80 110 160 145T300 120V200H0Z" fill="#fff" opacity=".14"/><path d="M0 175Q90 140 180 170T300 155V200H0Z" fill="#fff" opacity=".18"/><circle cx="150" cy="76" r="30" fill="#fff" opacity=".9"/><path d="M142 62v28l23-14Z" fill="${ground[at % ground.length]}"/><text x="150" y="140" font-size="22" fill="#fff" text-anchor="middle" font-family="sans-serif">${title}</text></svg>`
  // The markup has to be encoded, since the "#" of its first colour would otherwise end the data
  // and begin a fragment.
  return `data:image/svg+xml,${encodeURIComponent(markup)}`
}

/** Three steps a row, each row in the other direction than the one before. */
function chart(steps: string[]): string {
  // Centres the rows in the height of 200. Eight steps make three rows, so top is 113 - 90 = 23;
  // the rows start at 23, 83 and 143, and the last box ends at 177, again 23 from the edge.
  const top = 113 - Math.ceil(steps.length / 3) * 30
  const places = steps.map((_, at) => {
    const row = Math.floor(at / 3)
    // Columns start at 13, 110 and 207. Odd rows count backwards, so the fourth step (at = 3)
    // lands in column 2, right below the third, and the line never has to cross a row back.
    return [13 + (row % 2 ? 2 - (at % 3) : at % 3) * 97, top + row * 60]
  })
  // Half of a box's 80 by 34, so the line runs through the middles. It is drawn before the boxes,
  // which cover it where they stand.
  const line = places.map(([x, y]) => `${x + 40} ${y + 17}`).join('L')
  const boxes = places.map(
    ([x, y], at) =>
      `<rect x="${x}" y="${y}" width="80" height="34" rx="6" fill="#fff" stroke="#c2503f" stroke-width="1.5"/><text x="${x + 40}" y="${y + 22}" font-size="12" fill="#4a3b38" text-anchor="middle" font-family="sans-serif">${steps[at]}</text>`,
  )
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 200"><rect width="300" height="200" fill="#fbf1ec"/><path d="M${line}" fill="none" stroke="#d98a74" stroke-width="2.5"/>${boxes.join('')}</svg>`
}

/**
 * Both records of a process share text and date. Their ids differ in the prefix, 61 for the video
 * and 60 for the chart, followed by the same number.
 */
const items = processes.flatMap(([title, steps], at): (Item & { type: number })[] => {
  const day = daysAgo(at * 10 + 4, 'YYYY-MM-DD 09:30')
  const realContent = `<p>共<strong>${steps.length}</strong>步：${steps.join('、')}。</p><p>每一步的时限、参加人员和需要留存的材料，以上级组织的通知为准。</p>`
  const shared = { title, realContent, createTimeFormat: day }
  return [
    {
      ...shared,
      _id: `61${two(at)}`,
      type: 1,
      title: `${title}讲解`,
      coverUrl: cover(title, at),
      duration: 95 + at * 47,
    },
    { ...shared, _id: `60${two(at)}`, type: 0, logo: storeDrawing(`chart${at}`, chart(steps)), times: 36 + at * 13 },
  ]
})

export const processVideos: Endpoints = {
  'varnostudy/queryStudyList': ({ fields }) => query(items, fields),
  'varnostudy/queryStudyById'({ fields, origin }) {
    const item = byId(items, fields.studyId, '该内容已删除')
    // Only chart records have a logo, so the detail of a video has the text without a picture.
    const chart = item.logo ? `<p><img src="${origin}files/${item.logo}" width="900" alt="流程图"></p>` : ''
    const fileidUrl = `${origin}files/harbour.mp4`
    return { ...item, content: chart + item.realContent, createTime: item.createTimeFormat, fileidUrl }
  },
}
