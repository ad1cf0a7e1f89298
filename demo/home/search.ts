import dayjs from 'dayjs'
import { type Endpoints, page, result } from '../answers'
import { honours } from '../custom_pages/honours'
import { meetings } from '../meets/meetings'
import type { Tenant } from '../tenant/tenant'
import { articles } from './articles'

interface Hit {
  _id: string
  title: string
  functionType: number
  functionLogo: string
  createTime: string
}

/** What the other modules hold, by the kind of their module. */
const others: [functionType: number, title: string][] = [
  [3, '沿江志愿清洁日'],
  [5, '大家谈：怎样让党课更有意思'],
  [6, '青年党员读书分享会'],
  [7, '防汛演练活动记录'],
  [10, '关于开展党员信息核对的通知'],
  [11, '党费收缴标准调整的通知'],
  [12, '党章公开课'],
  [13, '关于增加夜班班车的建议'],
  [14, '党建工作季度统计'],
  [15, '党支部工作手册'],
  [16, '党员学习资料汇编'],
  [19, '上报第三季度党员大会记录'],
]

function everything(tenant: Tenant): Hit[] {
  const own = articles(tenant).map(({ _id, title, type, logo, createTime }) => ({
    _id,
    title,
    functionType: type === 1 ? 18 : 1,
    functionLogo: logo,
    createTime,
  }))
  const rest = others.map(([functionType, title], at) => ({
    _id: `${4001 + at}`,
    title,
    functionType,
    functionLogo: '',
    createTime: dayjs()
      .subtract(at * 2, 'day')
      .format('YYYY-MM-DD'),
  }))
  const honoured = honours(tenant).map(({ _id, name, objectiveName, functionType, fromtRecordTime: createTime }) => ({
    ...{ _id, title: `${name}：${objectiveName}`, functionType, functionLogo: '', createTime },
  }))
  const held = meetings(tenant)
    .filter(({ type }) => type < 100)
    .map(({ _id, title, start }) => ({
      ...{ _id, title, functionType: 4, functionLogo: '' },
      createTime: start.slice(0, 10),
    }))
  return [...own, ...held, ...honoured, ...rest].sort((a, b) => b.createTime.localeCompare(a.createTime))
}

export const search: Endpoints = {
  'reuseRetrieveAll/search': ({ tenant, fields }) =>
    result(
      page(
        everything(tenant).filter(({ title }) => title.includes(fields.title)),
        fields,
      ),
    ),
}
