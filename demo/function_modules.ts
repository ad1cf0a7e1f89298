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
  ['三会一课', 4, 'threeLessons'],
]

/** Categories by the act code of the module that they belong to. */
const categories: Record<string, [name: string, functionType: number, actCode: string][]> = {
  threeLessons: [
    ['党员大会', 4, 'threeLessonsDangYuanDaHui'],
    ['支部委员会', 4, 'threeLessonsZhiBuWeiYuanHui'],
    ['党小组会', 4, 'threeLessonsDangXiaoZuHui'],
    ['党课', 4, 'threeLessonsDangKe'],
  ],
}

export const functionModules = collection((): FunctionModule[] => {
  const record = (
    [name, functionType, actCode]: (typeof modules)[number],
    _id: number,
    parentId = '0',
  ): FunctionModule => ({ _id: `${_id}`, parentId, name, functionType, frameworkType: 0, actCode })
  return modules.flatMap((module, at) => {
    const id = 7001 + at
    const below = categories[module[2]] ?? []
    return [record(module, id), ...below.map((category, place) => record(category, id * 100 + place, `${id}`))]
  })
})

export const functionCategories: Endpoints = {
  'reuseFunctionCategory/findCategoryByActCode': ({ tenant, fields }) =>
    result(functionModules(tenant).find(({ actCode }) => actCode === fields.actCode) ?? null),
  'reuseFunctionCategory/findCategoryByParentId': ({ tenant, fields }) =>
    result(functionModules(tenant).filter(({ parentId }) => parentId === fields.parentId)),
}
