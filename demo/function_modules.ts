import { collection, type Endpoints, result } from './answers'

/** A module of the tenant, or a category in one. */
export interface FunctionModule {
  _id: string
  /** The module that a category belongs to; "0" for a module. */
  parentId: string
  name: string
  /** 0 a folder of categories, 1 articles, 4 meetings, 9 honours of persons, 15 documents … */
  functionType: number
  /** 0 the party, 1 the union, 2 the youth league, 3 the administration. */
  frameworkType: number
  actCode: string
}

/** The journal (dangJianKanWu) is left out: this tenant has not set it up. */
const modules: [name: string, functionType: number, actCode: string][] = [
  ['学习教育', 1, 'xueXiJiaoYu'],
  ['党建要闻', 1, 'dangJianYaoWen'],
  ['单位要情', 1, 'danWeiYaoQing'],
  ['讲话精神', 15, 'jiangHuaJingShen'],
  ['政策文件', 15, 'zhengCeWenJian'],
  ['干部人事管理', 0, 'ganBuRenShiGuanLi'],
  ['党员管理', 0, 'dangYuanGuanLi'],
  ['党务工作者', 1, 'dangWuGongZuoZhe'],
  ['专题活动', 0, 'zhuanTiHuoDong'],
  ['荣誉墙', 9, 'rongYuQiang'],
  ['政治生活', 4, 'zhengZhiShengHuo'],
]

export const functionModules = collection((): FunctionModule[] =>
  modules.map(([name, functionType, actCode], at) => ({
    _id: `${7001 + at}`,
    parentId: '0',
    name,
    functionType,
    frameworkType: 0,
    actCode,
  })),
)

export const functionCategories: Endpoints = {
  'reuseFunctionCategory/findCategoryByActCode': ({ tenant, fields }) =>
    result(functionModules(tenant).find(({ actCode }) => actCode === fields.actCode) ?? null),
}
