/*
 * Builds the articles of the study columns from compact texts and serves them as a list. Each line
 * of a text holds title, summary and motif, and the position in its column decides the rest: id,
 * age, number of readings and colour of the drawing. The endpoint hands the articles to query
 * together with the tenant's counted.
 */
import type { ColumnArticle } from '../../src/study/lists/study_lists'
import { collection, type Endpoints, query } from '../answers'
import { counted } from '../mine/readings'
import { storeDrawing } from '../phone/files'
import { drawing, type Motif } from '../pictures/drawings'
import { daysAgo, lines } from '../tenant/module_records'

/** The columns beside the study hub, by their code: title, summary, motif. */
const columns: Record<number, string> = {
  0: `
广播稿：早班的第一声汽笛|五点四十分，三号泊位的灯先亮了起来。|port
听众来信选读|信里说，夜班路上听见熟悉的名字，心里一下子就暖了。|people
我们的声音怎样做出来|从采访到播出，三个人、两支话筒、一间小屋。|`,
  1: `
怎样理解党员的八项义务|逐条讲义务的由来，每一条配一个身边的例子。|book
党员的权利怎样行使|八项权利不是写在纸上的，遇到问题可以这样做。|flag
党的组织制度六个要点|民主集中制为什么是根本的组织原则。|people
支部的基本任务|支部是党的基础组织，八项任务对照自查。|flag
党的纪律有哪些|六大纪律各管什么事，哪些行为最容易越线。|book
入党誓词的八十个字|一句一句读，一句一句想。|
预备期满以后|转正申请什么时候交，大会怎么开。|people
党费怎样计算|工资变动、退休、待岗时各按什么标准。|city
换届选举怎样才算有效|到会人数、得票数、差额比例，三个数字要记牢。|medal
谈心谈话记录怎么写|写清楚谈了什么问题，商定了什么办法。|
请假、补课与考勤|组织生活请假的程序，以及补课怎样补。|book
监督举报的渠道|信、访、网、电四种方式，实名举报优先办理。|lotus`,
  3: `
港口收费清单再次精简|取消三项、合并五项，客户一次就能看明白。|port
用工制度改革问答|岗位怎么定、级别怎么评、去留怎么算。|people
班组自主管理试点方案公布|首批十二个班组，把排班权交给一线。|`,
  4: `
集团党委部署下季度重点工作|六项任务，每一项都定了负责人和完成时间。|city
各总支交流学习制度|每月一次，轮流做东，带着问题去，带着办法回。|people
党员活动阵地检查情况通报|四十二处阵地，三十九处达标，三处限期整改。|flag
基层减负清单更新|报表再减三成，会议合并召开。|book`,
}

/**
 * Adds the code of the column to which the article belongs.
 */
interface Article extends ColumnArticle {
  type: number
}

export const columnArticles = collection((): Article[] =>
  Object.entries(columns).flatMap(([type, articles]) =>
    lines(articles).map(([title, summary, motif], at): Article => {
      // Made from column and position, so it stays the same however often the list is built: the
      // third article of column 1 is 671003. The drawing is stored under a name with this id.
      // Padding keeps the ids equally long.
      const _id = `67${type}${String(at + 1).padStart(3, '0')}`
      // An article without a motif gets no drawing. Later articles are older and less read: the
      // first is 1 day old with 260 readings, the twelfth 67 days with 51. From the fifteenth on,
      // the readings would fall below zero.
      return {
        _id,
        type: Number(type),
        title,
        logo: motif && storeDrawing(`column${_id}`, drawing(motif as Motif, at % 2 ? 'gold' : 'day')),
        // Some are nothing but a title.
        realContent: at === 6 ? undefined : `<p>${summary}</p>`,
        categoryName: at === 5 ? undefined : '学习参考',
        createTime: daysAgo(at * 6 + 1),
        times: 260 - at * 19,
      }
    }),
  ),
)

export const studyColumns: Endpoints = {
  'similarNews/findsimilarNewsByCategoryId': ({ tenant, fields }) =>
    query(columnArticles(tenant), fields, counted(tenant)),
}
