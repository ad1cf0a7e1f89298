/*
 * Checks the lists of documents in a case file: who is offered the button to add one, and which
 * text opens from which row. Both tests take a person from the demo with enough documents, and the
 * second also compares the requests behind each screen.
 */
import { expect, test } from 'vitest'
import { developments } from '../../demo/development/developments'
import { find, onScreen, openApp, openScreen, see, tap, watchRequests } from '../phone'

const folder = 'gaiban/manage/partyMemberDeveloper'

/** Somebody with documents in every stage. */
async function open() {
  const demo = await openApp({ phone: '13800000003' })
  // At least two f1d documents are needed, because the second test opens row (2).
  const { _id } = developments(demo.tenant).find(({ documents }) => documents.f2c && (documents.f1d?.length ?? 0) > 1)!
  return { demo, _id }
}

test('only who keeps the file adds documents to a list', async () => {
  const { _id } = await open()
  // A flag of 1 takes the button away, and so does the status 'develop', except at step f1d.
  const lists: [screen: string, params: object, adds: boolean][] = [
    ['multitermData', { stKey: 'f1c', type: 1 }, true],
    ['multitermData', { stKey: 'f1c', type: 1, flag: 1 }, false],
    ['multitermData', { stKey: 'f1c', type: 1, status: 'develop' }, false],
    ['multitermData', { stKey: 'f1d', type: 1, status: 'develop' }, true],
    ['thoughtReport', { sx: 'aidea', type: 0, perMonth: 3 }, true],
    ['thoughtReport', { sx: 'aidea', type: 0, flag: 1 }, false],
    ['thoughtReport', { sx: 'aidea', status: 'develop' }, false],
  ]
  for (const [screen, params, adds] of lists) {
    const window = openScreen(`${folder}/${screen}`, { _id, ...params })
    // Waiting for a title first keeps a missing button from merely meaning that the screen has not
    // loaded.
    await see(/^(党章学习专题党课|培养考察情况\(1\)|思想汇报记录)$/)
    // Screen and parameters stand on both sides only so that a failure names its case.
    expect([screen, params, !!find('添加')]).toEqual([screen, params, adds])
    if (screen === 'thoughtReport') expect(!!find('未设置')).toBe(!('perMonth' in params))
    window.close()
  }
})

test('each of several checks opens with its own text, and an opinion is the one of its step', async () => {
  const { demo, _id } = await open()
  const asked = watchRequests(demo)
  openScreen(`${folder}/multitermData`, { _id, stKey: 'f1d', type: 1 })
  await tap('培养考察情况(2)')
  await onScreen(`${folder}/branchYIjlist`)
  await see(/^培养联系人：./)
  openScreen(`${folder}/branchYIjlist`, { _id, stKey: 'f1f', type: 1 })
  await see(/^党小组负责人：./)
  const { documents } = developments(demo.tenant).find(way => way._id === _id)!
  // Row (2) is fetched by the id of the document at index 1, whereas the opinion opened directly
  // is looked up by person and step.
  expect(asked).toEqual([
    ['deveRecord/query', { page: '1', stKey: 'f1d', recrutId: _id, 'type|integer': '1' }],
    ['deveRecord/findDevRcoById', { devId: documents.f1d![1]._id }],
    ['deveRecord/queryByRecSkey', { recrutId: _id, stKey: 'f1f' }],
  ])
})
