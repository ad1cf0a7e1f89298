/*
 * Serves a library of documents in two levels of classes, with sorting, paging and a count of
 * clicks. For each tenant the titles are turned into classes, materials and stored PDF files in
 * one pass. Queries work on the stored materials, and documentRecord shapes only what is sent out.
 * Clicks are counted on the stored material, so later queries can sort by them.
 */
import type { LibraryClass, LibraryDocument } from '../../src/meets/launch/material_choice'
import type { MaterialDocument } from '../../src/study/materials/material_document'
import { byId, type Call, collection, type Endpoints, filter, page, result } from '../answers'
import { keepFile } from '../phone/files'
import { pdf } from '../pictures/sample_files'
import { daysAgo } from '../tenant/module_records'

/** Two levels of document classes, and what lies in each. */
const library: Record<string, Record<string, string[]>> = {
  党内法规: {
    党章党规: ['党章学习读本', '党内政治生活若干准则解读', '纪律处分条例问答'],
    支部工作: ['支部工作条例导读', '“三会一课”操作指引', '民主评议党员流程', '支部换届选举工作手册'],
  },
  会议材料: {
    模板: ['党员大会会议记录模板', '支部委员会会议记录模板', '组织生活会发言提纲'],
    通报: ['党建工作通报', '安全生产情况通报'],
    纪要: [],
  },
  理论学习: {
    必读书目: ['自我革命专题导读', '高质量发展专题学习材料'],
    辅导讲稿: ['新质生产力辅导讲稿', '怎样开好专题组织生活会', '从港区变迁看改革开放', '读原著的三种方法'],
    年度选读: Array.from({ length: 12 }, (_, at) => `第${at + 1}期学习参考`),
  },
  资料汇编: {},
}

/**
 * What is stored of a document; classIds holds the id of its class on the second level.
 */
interface Material {
  _id: string
  classIds: string
  name: string
  fileId: string
  size: number
  clicks: number
  updateTime: string
}

const materials = collection(tenant => {
  const classes: LibraryClass[] = []
  // Returns the new id so that the level below can point to it; classes at the top have the parent
  // 0.
  const addClass = (name: string, parentId: string) => {
    const _id = tenant.newId()
    classes.push({ _id, parentId, name })
    return _id
  }
  const documents = Object.entries(library).flatMap(([root, below]) => {
    const rootId = addClass(root, '0')
    // Classes are added even where they hold no titles, so empty ones still show.
    return Object.entries(below).flatMap(([name, titles]) => {
      const classIds = addClass(name, rootId)
      return titles.map((title): Material => {
        const _id = tenant.newId()
        const fileId = `${_id}.pdf`
        const file = pdf(`${title}.pdf`, title, ['供支部学习使用', '请结合岗位实际开展讨论'])
        // Stored under the same fileId from which the link is built later.
        keepFile(tenant, fileId, file)
        // Spreads dates and clicks by id, which has to be numeric: 100 % 37 is 26, so the document
        // is 78 days old and has 286 % 90 = 16 clicks.
        const place = Number(_id) % 37
        const updateTime = daysAgo(place * 3, 'YYYY-MM-DD HH:mm')
        return { _id, classIds, name: title, fileId, size: file.size, clicks: (place * 11) % 90, updateTime }
      })
    })
  })
  return { classes, documents }
})

/**
 * Takes the call first, as links need its origin, and then each material. The updateTime goes out
 * as createTimeFormat.
 */
const documentRecord =
  ({ origin }: Call) =>
  ({ updateTime, ...material }: Material): MaterialDocument & LibraryDocument => ({
    ...material,
    fileName: `${material.name}.pdf`,
    fileidUrl: `${origin}files/${material.fileId}`,
    createTimeFormat: updateTime,
    synopsis: `<p>《${material.name}》由党委办公室整理，<strong>供各支部集中学习使用</strong>。</p><p>建议先通读全文，再结合岗位写一条心得。</p>`,
  })

export const studyMaterials: Endpoints = {
  'dataClass/findTentClass': ({ tenant }) => result(materials(tenant).classes),
  'docData/query'(call) {
    // The sort fields are taken out first, so that they do not act as filters.
    const { sortField = '', sortOrder, ...fields } = call.fields
    // Sorting uses the names of the stored material, such as clicks or updateTime; an unknown name
    // makes all equal. The dates sort properly as text, as the year comes first.
    const value = (material: Material) => material[sortField as keyof Material] ?? 0
    const found = filter(materials(call.tenant).documents, fields)
    const sorted = found.sort((a, b) => (value(a) > value(b) ? 1 : value(a) < value(b) ? -1 : 0))
    // Cuts the page after sorting, so the order runs on from page to page.
    return result(page(sortOrder === 'desc' ? sorted.reverse() : sorted, fields, documentRecord(call)))
  },
  'docData/addClicks'({ tenant, fields }) {
    byId(materials(tenant).documents, fields.docId).clicks++
    return { success: true }
  },
}
