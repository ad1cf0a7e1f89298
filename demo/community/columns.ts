/*
 * Answers the requests for the special columns and what they hold. The columns are rebuilt from
 * the table below at each call, and their place numbers give id, parent and level. A client first
 * fetches the two upper levels, then the two below a chosen column, then the items of one column,
 * which are the tenant's articles whose category has the column's name.
 */
import type { ColumnItem, ColumnRecord } from '../../src/community/columns/column_record'
import { type Call, type Endpoints, result } from '../answers'
import { articles } from '../home/articles'
import { counted } from '../mine/readings'
import { storeDrawing } from '../phone/files'
import { drawing, type Motif } from '../pictures/drawings'
import { functionModules } from '../tenant/function_modules'
import { daysAgo, lines } from '../tenant/module_records'
import type { Tenant } from '../tenant/tenant'

/** One column a line, its place in the tree first; then its name, its picture, and what else is special about it. */
const tree = lines(`
1|主题教育||
1.1|学习贯彻|book|
1.1.1|学习资料||
1.1.1.1|理论学习||
1.1.1.2|党员教育培训之窗||
1.1.1.3|学习贯彻主题教育专栏||
1.1.2|学习心得||无图
1.1.3|大家问||互动
1.2|为民办实事|people|
1.2.1|清风江岸||
1.3|调查研究|farm|
2|先锋引领||
2.1|榜样的力量|medal|
2.1.1|先锋人物||
2.1.2|港口党建||无图
2.2|志愿服务||
2.2.1|志愿者问答||互动
3|文化江岸||`)

const columnId = (place: string) => `65${place.replaceAll('.', '')}`

/** The columns of the second level have pictures. In one, members read and write in a forum module of the tenant. */
const columns = (tenant: Tenant): (ColumnRecord & { level: number })[] =>
  tree.map(([place, speciaColumnName, motif, special]) => {
    const above = place.split('.').slice(0, -1)
    // Finds a module for the column 大家问 alone and then lends it its id. That column has no
    // children; theirs would point to the id from `columnId` and lose their parent.
    const forum = functionModules(tenant).find(({ name }) => speciaColumnName === '大家问' && name === '互动交流')
    return {
      _id: forum?._id ?? columnId(place),
      parentId: above.length ? columnId(above.join('.')) : '0',
      speciaColumnName,
      logo: motif && storeDrawing(`column${motif}`, drawing(motif as Motif, 'paper')),
      functionType: special === '互动' ? 2 : 1,
      showBanner: special === '无图' ? 1 : 0,
      level: above.length + 1,
    }
  })

/** A page that everybody may read. */
const link = ({ origin }: Call): ColumnItem => ({
  _id: '650001',
  title: '隐私协议全文',
  subheading: '在网页中打开',
  createTime: daysAgo(120),
  times: 36,
  onlyConnect: 1,
  realContent: `<p> <a href="${origin}modulepc/argements/kestraagreement.html">${origin}modulepc/argements/kestraagreement.html</a> </p>`,
})

/** The group's news of the column's name. */
function items(call: Call): ColumnItem[] {
  const { tenant, fields } = call
  const column = columns(tenant).find(({ _id }) => _id === fields.categoryId)
  // The column 学习心得 has no category of its own here and shows the articles of 文化生活 instead.
  const found = articles(tenant).filter(
    ({ categoryName }) => categoryName === (column?.speciaColumnName ?? '').replace('学习心得', '文化生活'),
  )
  // The first of each three items goes without a subheading.
  const news = found.map(({ _id, title, summary, categoryName, logo, banner, createTime, times }, at): ColumnItem => {
    return { _id, title, subheading: at % 3 ? summary : '', categoryName, logo, banner, createTime, times }
  })
  return column?.speciaColumnName === '理论学习' ? [link(call), ...news] : news
}

export const specialColumns: Endpoints = {
  'speciaColumn/queryOneAndTwo': ({ tenant }) => result(columns(tenant).filter(({ level }) => level < 3)),
  'speciaColumn/queryThreeAndFour'({ tenant, fields }) {
    const all = columns(tenant)
    const below = all.filter(({ parentId }) => parentId === fields.parentId)
    // Children first, then grandchildren. For column 1.1 that makes six: its three children and
    // the three under 1.1.1.
    return result([...below, ...all.filter(({ parentId }) => below.some(({ _id }) => _id === parentId))])
  },
  'speciaColumnData/new/query': call => result(items(call).map(counted(call.tenant))),
}
