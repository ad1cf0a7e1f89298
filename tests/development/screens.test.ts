/*
 * Runs the shared screen checks over the development screens, with parameters that point at
 * existing records of the demo. A single person supplies the ids, the resume and the documents, so
 * the screens speak of the same record. Entries under a bare folder path are general; those with a
 * screen's name after it are particular to that screen.
 */
import { developments } from '../../demo/development/developments'
import screens from '../../src/development/screens'
import { testScreens } from '../every_screen'

testScreens(screens, {
  drafts: ['dy', 'gaiban'].map(edition => `${edition}/manage/partyMemberDeveloper/applyJoinParty`),
  params(demo) {
    // A probationary member has documents of every step before.
    const way = developments(demo.tenant).find(({ type, isPromotion }) => type === 3 && !isPromotion)!
    const { _id, resume } = way
    // Takes the first document under the key; the chosen person must have one, or the lookup
    // throws.
    const document = (key: string) => ({ devId: way.documents[key]![0]._id })
    const folders = ['dy/manage/partyMemberDeveloper/', 'gaiban/manage/partyMemberDeveloper/']
    const all = [...folders, `${folders[1]}promotion/`]
    return Object.fromEntries(
      all.flatMap(folder => [
        [folder, { _id, devId: _id, resId: resume!._id, type: 2, stKey: 'f2b' }],
        [`${folder}bumenList`, { parentId: 0 }],
        [`${folder}bumenListByCode`, { actCode: 'DPartyMemberAdmin' }],
        [`${folder}joinApplyer`, { type: 1 }],
        [`${folder}developSpTotal`, { type: 2 }],
        [`${folder}shenPiList`, { flag: 2 }],
        [`${folder}uploadBranchYIJI`, { stKey: 'f2d' }],
        [`${folder}uploadTalkRecord`, { stKey: 'f2h' }],
        [`${folder}uoloadPartyRecord`, { stKey: 'f2c' }],
        [`${folder}addThoughtReport`, { stKey: undefined, sx: 'bidea', type: 0 }],
        [`${folder}thoughtReport`, { sx: 'aidea', type: 0 }],
        [`${folder}thoughtRecordFJ`, document('aidea')],
        [`${folder}partyLessonRecord`, document('f1c')],
      ]),
    )
  },
})
