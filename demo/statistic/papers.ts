/*
 * Serves questionnaires and votes, takes in answers and counts them. The texts in written are
 * turned into papers for each tenant, with new ids and made-up answers from its people. A client
 * lists the papers, fetches questions and then options by id, and sends its choices once. All
 * choices of a person are kept as one flat list of option ids, from which both the number of
 * participants and the counts per option are worked out.
 */
import dayjs from 'dayjs'
import type {
  OptionCounts,
  PaperAnswer,
  PaperOption,
  PaperQuestion,
  PaperRecord,
} from '../../src/statistic/papers/paper_record'
import { byId, collection, type Endpoints, Refusal, result } from '../answers'

/**
 * Options stay with their question here, but the listing of questions strips them, as they are
 * fetched by a call of their own.
 */
interface Question extends PaperQuestion {
  options: PaperOption[]
}

interface Paper extends Pick<PaperRecord, '_id' | 'paperTitle' | 'paperType' | 'paperStatus' | 'paperEndDate'> {
  questions: Question[]
  /** Who has answered, and the ids of the options that each has chosen. */
  answers: Map<string, string[]>
}

/**
 * The short form in which papers are written down; dates are relative, so the examples never grow
 * old.
 */
interface Written {
  title: string
  /**
   * 1 is a questionnaire, 2 a vote.
   */
  type: 1 | 2
  /** Days from now until it closes. */
  closes: number
  /**
   * Gives status 0, whatever the closing day says.
   */
  hidden?: true
  /** How many have answered, and accounts among them. */
  answered: number
  /**
   * Phones of accounts that have already answered. They are part of answered, so there must not be
   * more of them than that number.
   */
  by?: string[]
  /** A text that begins with "*" takes several answers. */
  questions: Record<string, string[]>
}

/**
 * The cases differ on purpose in what they cover: open, closed and hidden papers, one without
 * questions, one that nobody has answered, and a question without options.
 */
const written: Written[] = [
  {
    title: '党员学习需求调查',
    type: 1,
    closes: 12,
    answered: 38,
    questions: {
      您更喜欢哪种学习形式: ['集中学习', '线上课程', '现场教学', '读书分享'],
      '*您希望增加哪些方面的内容': ['理论原著', '业务技能', '法律法规', '安全生产', '心理健康', '文史常识'],
      您每周能安排多少学习时间: ['一小时以内', '一至三小时', '三小时以上'],
    },
  },
  {
    title: '支部活动满意度问卷（请结合近期参加活动的实际感受填写）',
    type: 1,
    closes: 5,
    answered: 21,
    by: ['13800000001', '13800000003'],
    questions: {
      您对近期支部活动总体是否满意: ['非常满意', '满意', '一般', '不满意'],
      '*哪些活动给您留下了较深的印象': ['红色基地参观', '志愿服务', '主题党日', '技能比武'],
    },
  },
  {
    title: '食堂服务意见征集',
    type: 1,
    closes: -8,
    answered: 45,
    by: ['13800000002', '13800000003'],
    questions: { 您对食堂的菜品是否满意: ['满意', '一般', '不满意'], 您的其他意见: [] },
  },
  { title: '通勤班车线路调查', type: 1, closes: -20, answered: 17, questions: { 您是否需要班车: ['需要', '不需要'] } },
  { title: '新员工住宿意向（待发布）', type: 1, closes: 30, hidden: true, answered: 0, questions: {} },
  { title: '办公用品需求登记', type: 1, closes: 20, answered: 0, questions: {} },
  {
    title: '“身边的榜样”评选投票',
    type: 2,
    closes: 9,
    answered: 52,
    questions: {
      '*请从候选人中选出您心目中的榜样': [
        '装卸一队 李强',
        '调度中心 王敏',
        '设计院 张磊',
        '客户服务 刘静',
        '食堂 陈兰',
      ],
    },
  },
  {
    title: '主题党日活动地点投票',
    type: 2,
    closes: 3,
    answered: 7,
    by: ['13800000003', '13800000004'],
    questions: { 下一次主题党日去哪里: ['革命历史纪念馆', '港口发展展览馆', '乡村振兴示范村'] },
  },
  {
    title: '支部徽标设计方案投票',
    type: 2,
    closes: -15,
    answered: 33,
    by: ['13800000003'],
    questions: { 您更喜欢哪个方案: ['方案一：江帆', '方案二：灯塔'] },
  },
]

export const papers = collection(tenant =>
  written.map(({ title, type, closes, hidden, answered, by = [], questions: texts }): Paper => {
    // The star only marks the type: it is cut from the title and turned into qstType 2.
    const questions = Object.entries(texts).map(([text, options]) => ({
      _id: tenant.newId(),
      qstTitle: text.replace(/^\*/, ''),
      qstType: text.startsWith('*') ? 2 : 1,
      options: options.map(content => ({ _id: tenant.newId(), content })),
    }))
    // Each phone has to belong to an account of the tenant.
    const accounts = by.map(phone => tenant.account(phone)!)
    // Leaves out everyone whose phone looks like a demo account, so nobody appears twice and
    // accounts not named in by can still answer.
    const others = tenant.people.filter(({ phone }) => !/^1380000000\d$/.test(phone))
    const people = [...accounts, ...others.slice(0, answered - accounts.length)]
    const choice = (at: number) => (question: Question, place: number) =>
      question.options
        .filter((_, option, { length }) => {
          // Spreads the answers without chance, so they come out the same each time. With four
          // options, person 3 at question 0 gives 9 % 6 = 3, the last option; person 2 gives 4,
          // which wraps round to the first. A question with several answers adds each option where
          // (at + option) % 3 is 0. Without options this never runs, so nothing is divided by
          // zero.
          const first = ((at * at + place) % (length + 2)) % length
          return option === first || (question.qstType === 2 && (at + option) % 3 === 0)
        })
        .map(({ _id }) => _id)
    // The status is settled here, once: closing day -8 gives 2, 12 gives 1. The end date is the
    // last millisecond of its day.
    return {
      _id: tenant.newId(),
      paperTitle: title,
      paperType: type,
      questions,
      paperStatus: hidden ? 0 : closes < 0 ? 2 : 1,
      paperEndDate: dayjs().add(closes, 'day').endOf('day').valueOf(),
      answers: new Map(people.map(({ _id }, at) => [_id, questions.flatMap(choice(at))])),
    }
  }),
)

const countsOf = ({ questions, answers }: Paper): OptionCounts => {
  // Option ids differ between questions, so the choices can be counted in one heap.
  const chosen = [...answers.values()].flat()
  const count = ({ _id }: PaperOption) => ({ [_id]: chosen.filter(id => id === _id).length })
  // Gives each question a list of objects with one key, such as { optionId: 3 }, in the order of
  // the options; those nobody chose show 0.
  return Object.fromEntries(questions.map(({ _id, options }) => [_id, options.map(count)]))
}

export const paperEndpoints: Endpoints = {
  'app/paper/queryPaperByTenantId': ({ tenant, user }) =>
    result(
      papers(tenant).map(
        ({ questions, answers, ...paper }): PaperRecord => ({
          ...paper,
          paperCount: answers.size,
          selfStatus: answers.has(user._id) ? 1 : 0,
        }),
      ),
    ),
  'app/paper/queryQuestionBypaperId': ({ tenant, fields }) =>
    result(byId(papers(tenant), fields.paperId).questions.map(({ options, ...question }): PaperQuestion => question)),
  'app/paper/queryOptionByQuestionId': ({ tenant, fields }) =>
    result(
      byId(
        papers(tenant).flatMap(({ questions }) => questions),
        fields.qsId,
      ).options,
    ),
  'app/questionRecord/insertRecord'({ tenant, user, fields }) {
    // The records arrive as JSON text in a single field.
    const records: PaperAnswer[] = JSON.parse(fields.records)
    // Where nothing is chosen, nothing says which paper was meant.
    if (!records.length) return
    // The first record names the paper for all of them.
    const { answers } = byId(papers(tenant), records[0].pId)
    // Checked before anything is stored, so a second attempt leaves the first answer as it was.
    if (answers.has(user._id)) throw new Refusal('您已经参与过了')
    answers.set(
      user._id,
      records.map(({ opId }) => opId),
    )
  },
  'app/questionRecord/queryByPaperId': ({ tenant, fields }) => result(countsOf(byId(papers(tenant), fields.paperId))),
}
