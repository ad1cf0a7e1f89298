/*
 * Fetches the id of a node's letter from the server, then has the file opened as a PDF under that
 * id. Without an answer nothing happens; an answer without an id ends in an alert.
 */
import type { Registry } from '../core/client/download_store'
import { cacheKeys } from '../core/client/session_store'
import { storedAddress } from '../core/client/stored_files'
import type { Vek } from '../core/client/vek'

/** Letters on the phone, by their file. */
const letters = (nodeId: string): Registry => ({
  key: cacheKeys.intmdownloads,
  id: 'id',
  path: 'filename',
  typed: true,
  telling: 'nothing',
  method: 'POST',
  title: '我的软件',
  failed: problem => `文件打开失败: ${problem}`,
  unopened: '无法打开此文件',
  // Two ids are kept apart: `_id` is the node's, `id` the file's.
  entry: ({ id, address: url }, filename, downloadedSize) => ({ _id: nodeId, url, filename, downloadedSize, id }),
})

/** Shows the introduction letter that an organisation has written at a node. */
export function launchApp(vek: Vek, nodeId: string): void {
  vek.ajax<{ data?: string }>(`organParty/dowPartyPdf/${nodeId}`, {}, answer => {
    if (!answer) return
    const id = answer.data
    if (!id) return vek.alert('信息获取失败！')
    vek.toast('文件下载中！')
    vek.openOnce({ id, address: storedAddress(id), name: '介绍信.pdf', fileId: `${id}.pdf` }, letters(nodeId))
  })
}
