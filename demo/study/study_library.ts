import type { LibraryClass, LibraryDocument } from '../../src/meets/launch/material_choice'
import { collection, type Endpoints, page, query, result } from '../answers'
import { keepFile } from '../phone/files'
import { pdf } from '../pictures/sample_files'
import type { Tenant } from '../tenant/tenant'

/** Two levels of document classes, and what lies in each. */
const library: Record<string, Record<string, string[]>> = {
  党内法规: {
    党章党规: ['党章学习读本', '党内政治生活若干准则解读', '纪律处分条例问答'],
    支部工作: ['支部工作条例导读', '“三会一课”操作指引', '民主评议党员流程', '支部换届选举工作手册'],
  },
  会议材料: {
    模板: ['党员大会会议记录模板', '支部委员会会议记录模板', '组织生活会发言提纲'],
    通报: ['第三季度党建工作通报', '安全生产月活动情况通报'],
    纪要: [],
  },
  理论学习: {
    必读书目: ['自我革命专题导读', '高质量发展专题学习材料'],
    辅导讲稿: ['新质生产力辅导讲稿'],
  },
  资料汇编: {},
}

const resources: Record<string, string[]> = {
  党史故事: [
    '码头工人夜校',
    '一张船票的来历',
    '江岸纪念馆讲解词',
    '第一盏航标灯',
    '老党员口述史（一）',
    '老党员口述史（二）',
  ],
  先进典型: ['桥吊司机的三十年', '女子理货班', '劳模报告会实录', '“红帆”志愿服务队'],
  廉政教育: ['家风家训二十则', '典型案例警示录', '廉洁过节提醒', '礼金登记问答', '亲属经商规定解读'],
  专题党课: ['怎样写好一份发言提纲', '支部书记第一课', '读懂高质量发展', '港口安全与党员责任'],
  影像资料: [],
}

/** Every entry has a file of its own. */
function fileOf(tenant: Tenant, title: string): string {
  const id = tenant.newId()
  keepFile(tenant, id, pdf(`${title}.pdf`, title, ['供支部学习使用', '请结合岗位实际开展讨论']))
  return id
}

const documents = collection(tenant => {
  const classes: LibraryClass[] = []
  const addClass = (name: string, parentId: string) => {
    const _id = tenant.newId()
    classes.push({ _id, parentId, name })
    return _id
  }
  const files = Object.entries(library).flatMap(([root, below]) => {
    const rootId = addClass(root, '0')
    return Object.entries(below).flatMap(([name, titles]) => {
      const classIds = addClass(name, rootId)
      return titles.map((title): LibraryDocument & { _id: string; classIds: string; name: string } => ({
        _id: tenant.newId(),
        classIds,
        name: title,
        fileName: `${title}.pdf`,
        fileId: fileOf(tenant, title),
      }))
    })
  })
  return { classes, files }
})

const studyResources = collection(tenant => {
  const categories = Object.keys(resources).map(categoryName => ({ _id: tenant.newId(), categoryName }))
  const items = categories.flatMap(({ _id: categoryId, categoryName }) =>
    resources[categoryName].map(title => ({
      _id: tenant.newId(),
      categoryId,
      title,
      fileid: fileOf(tenant, title),
    })),
  )
  return { categories, items }
})

export const studyLibrary: Endpoints = {
  'dataClass/findTentClass': ({ tenant }) => result(documents(tenant).classes),
  'docData/query': ({ tenant, fields }) => result(query(documents(tenant).files, fields)),
  'studyresource/tenantlist': ({ tenant, fields }) => page(studyResources(tenant).categories, fields),
  'sturesource/tanentlist': ({ tenant, fields }) => query(studyResources(tenant).items, fields),
}
