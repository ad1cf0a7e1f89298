/*
 * Turns question banks written as plain text into records linked by id. The nested keys give the
 * classification and the bank, and each line of a bank's text gives one question. Ids are made
 * from the top down, because a bank stores the id of its classification and a question the id of
 * its bank.
 */
import type { Question } from '../../src/courses/exams/exam_record'
import { collection } from '../answers'
import { lines } from '../tenant/module_records'

/**
 * The banks by their classification. A line holds the question's kind, its text, its options, the right answer and the
 * explanation, which some lack.
 */
const banks: Record<string, Record<string, string>> = {
  党务知识: {
    党章党规: `
1|预备党员的预备期为|半年;一年;两年;三年|2|预备期从支部大会通过其为预备党员之日算起。
1|党的根本组织原则是|民主集中制;少数服从多数;集体领导;个人负责|1|民主集中制是民主基础上的集中和集中指导下的民主相结合。
1|党员没有正当理由，连续多长时间不参加党的组织生活，就被认为是自行脱党|三个月;六个月;九个月;一年|2|不交纳党费、不做党所分配的工作，同样以六个月为限。
1|接收预备党员，要经过哪个会议讨论决定|支部党员大会;党小组会;职工代表大会;座谈会|1|
2|“三会一课”中的“三会”是指|支部党员大会;支部委员会会议;党小组会;职工代表大会|1;2;3|“一课”是指党课。
2|党的纪律处分有|警告;严重警告;撤销党内职务;留党察看;开除党籍|1;2;3;4;5|五种处分由轻到重。
2|预备党员没有下列哪些权利|表决权;选举权;被选举权;参加党的会议|1;2;3|除这三项外，预备党员的权利同正式党员一样。
3|申请入党的人须年满____周岁（填数字）||18|
3|留党察看最长不超过____年（填汉字）||两|恢复党员权利后，仍应在支部的帮助下改正错误。
4|党员对党的决议如有不同意见，在坚决执行的前提下，可以声明保留。||1|党员还可以把自己的意见向上级组织直至中央提出。
4|党员可以只享有权利，不履行义务。||2|
4|党支部每年至少召开一次组织生活会。||1|`,
    支部工作: `
1|党支部党员大会一般多久召开一次|每月;每季度;每半年;每年|2|
1|党支部委员会会议一般多久召开一次|每周;每月;每季度;每半年|2|根据工作需要，可以随时召开。
1|正式党员不足三人的单位，应当|不建立组织;按照地域相邻、规模适当的原则成立联合党支部;由行政负责人代管;挂靠工会|2|
2|主题党日可以开展的活动有|集中学习;过组织生活;进行民主议事;志愿服务|1;2;3;4|每月相对固定一天，开展前要认真研究确定主题和内容。
2|会议记录应当写明|时间和地点;主持人和到会人员;讨论的内容;形成的决定|1;2;3;4|
3|有正式党员____人以上的，应当成立党支部（填数字）||3|
4|党小组会由党小组组长召集并主持。||1|
4|支部书记可以代替支部委员会作出决定。||2|重要事项由支部委员会集体讨论。`,
  },
  历史学习: {
    党史学习: `
1|中国共产党第一次全国代表大会召开于|1919年;1921年;1923年;1927年|2|大会先在上海举行，最后一天转移到嘉兴南湖的一条船上。
1|遵义会议召开于|1934年;1935年;1936年;1937年|2|
1|十一届三中全会召开于|1976年;1978年;1980年;1982年|2|全会作出把工作重点转移到社会主义现代化建设上来的决策。
2|解放战争中的“三大战役”是指|辽沈战役;淮海战役;平津战役;渡江战役|1;2;3|三大战役历时一百四十二天。
2|下列地点中，红军长征经过的有|遵义;泸定;会宁;广州|1;2;3|
3|红军三大主力会师，长征胜利结束，是在____年（填数字）||1936|
4|五四运动发生在1919年。||1|
4|南昌起义发生在1928年。||2|南昌起义发生在1927年8月1日。`,
  },
  岗位知识: {
    安全生产: `
1|发现有人触电，首先应当|用手把人拉开;切断电源;泼水降温;等待医生|2|直接用手去拉，救人者也会触电。
1|在船舶与岸桥之间的作业区内，下列做法正确的是|在吊具下方抄近路通过;站在指定的安全通道内，与指挥人员保持目视联系，确认吊具停稳以后再靠近集装箱;坐在缆绳上休息;边走边看手机|2|
2|进入港区作业现场应当穿戴|安全帽;反光背心;防滑鞋;围巾|1;2;3|围巾容易被卷入转动的设备。
2|灭火的基本方法有|冷却;窒息;隔离;抑制|1;2;3;4|
3|我国的火警电话是____||119|
3|安全生产工作坚持安全第一、____为主、综合治理的方针||预防|
4|在坠落高度两米及以上的地方作业，属于高处作业。||1|
4|为了赶进度，可以暂时拆除设备的防护罩。||2|`,
    廉洁从业: `
1|因公收到难以退还的礼金，应当|自己留用;登记并上交;分给同事;捐给亲友|2|
2|下列行为违反廉洁规定的有|用公款旅游;收受供应商的购物卡;为亲属经商提供便利;如实报告个人事项|1;2;3|
4|节日期间可以收受管理对象赠送的消费卡。||2|
4|公务用车不得用于私人事务。||1|`,
  },
  以后开放: {},
}

export interface BankQuestion extends Question {
  bankId: string
  /**
   * For a choice this holds the numbers of the right options joined by ";", such as "1;2;3". For a
   * blank it is the wanted text itself, such as "18", and for a statement "1" if it is true and
   * "2" if it is not.
   */
  keys: string
  analysis: string
}

/** What papers are put together from. */
export const questionBanks = collection(tenant => {
  const classifications = Object.keys(banks).map(name => ({ _id: tenant.newId(), name }))
  // A classification without banks, like the last one, stays in the list of classifications but
  // adds nothing here.
  const all = classifications.flatMap(({ _id: classificationId, name }) =>
    Object.keys(banks[name]).map(bank => ({ _id: tenant.newId(), classificationId, name: bank })),
  )
  const questions = all.flatMap(({ _id: bankId, classificationId, name }) => {
    // The texts are keyed by name, so the way back to them leads from the classification's id to
    // its name. The lookup can't miss, since the id was taken from this same array.
    const place = classifications.find(({ _id }) => _id === classificationId)!.name
    return lines(banks[place][name]).map(([type, title, options, keys, analysis]): BankQuestion => {
      // Options are numbered from 1 to agree with `keys`: in "半年;一年;两年;三年" the key "2" picks 一年.
      const map = Object.fromEntries(options.split(';').map((option, at) => [String(at + 1), option]))
      // Splitting an empty string still yields one empty option, so `map` is left out altogether
      // for questions without options.
      return { _id: tenant.newId(), bankId, type: Number(type), title, ...(options && { map }), keys, analysis }
    })
  })
  return { classifications, banks: all, questions }
})
