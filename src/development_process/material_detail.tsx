/*
 * Shows one written document as a heading, time, text, pictures and attachments. The route
 * parameters decide which of two endpoints it is fetched from, and the page counts as missing
 * until a record is there.
 */
import { defineComponent } from 'vue'
import { storedAddress } from '../core/client/stored_files'
import { textOf } from '../core/client/texts'
import { useVek } from '../core/client/vek'
import { Blocks } from '../core/kit/details/blocks'
import type { Block } from '../core/kit/details/detail_kind'
import { storedAttachments } from '../core/kit/display/attachments'
import { Page } from '../core/kit/page/page'
import { useRecord } from '../core/kit/page/record'
import { type ProcedureParams, processEndpointToo } from '../development/materials/material_store'
import type { ProcedureMaterial } from '../development/materials/material_view'

/**
 * Pictures arrive as ids and are turned into addresses here; an absent list stays undefined.
 */
const blocks = ({ title, frmtCrtTime, content, images, fileids, fileNames }: ProcedureMaterial): Block[] => [
  { heading: title || '无' },
  { lines: [`时间：${textOf(frmtCrtTime)}`] },
  { title: '内容', text: content },
  { title: '图片', pictures: images?.map(id => storedAddress(id)), group: true, none: '暂无图片' },
  { title: '材料', files: storedAttachments(fileids, fileNames), none: '暂无上传附件。' },
]

/** One document, only to be read: of a list by its own id, else the only one of its procedure. */
export default defineComponent(() => {
  const vek = useVek()
  const { procedureId, userId, names, isdata } = vek.params<ProcedureParams & { isdata: boolean }>()
  // Only the boolean true, which the document list passes, makes procedureId stand for a
  // document's own id, sent as deveRecordId. With anything else, even the text 'true', the record
  // is looked up by procedure.
  const material =
    isdata === true
      ? useRecord<ProcedureMaterial>(vek, `${processEndpointToo}getPMPDeveRecordById`, {
          deveRecordId: procedureId,
          userId,
        })
      : useRecord<ProcedureMaterial>(vek, `${processEndpointToo}getPMPDeveRecordByProcedure`, { procedureId, userId })
  return () => (
    <Page title={names || '记录'} missing={!material.value}>
      {material.value && <Blocks blocks={blocks(material.value)} onAct={act => act(vek)} />}
    </Page>
  )
})
