/*
 * Runs the shared screen checks over the screens of the development process, opened for the person
 * who has the most materials in the demo. Screens about one kind of procedure also get a procedure
 * of a matching type.
 */
import { allProcedures } from '../../demo/development/procedures'
import { type Process, processes } from '../../demo/development/processes'
import screens from '../../src/development_process/screens'
import { testScreens } from '../every_screen'

testScreens(screens, {
  params(demo) {
    const folder = 'dy/manage/partyMemberDeveloper/'
    // Whoever has come furthest has documents of every kind.
    const furthest = (one: Process, other: Process) => (other.materials.length > one.materials.length ? other : one)
    const { user } = processes(demo.tenant).reduce(furthest)
    // Takes the first procedure of the type, which has to exist, and hands its name over as names.
    const of = (type: number) => {
      const { _id: procedureId, name: names } = allProcedures.find(procedure => procedure.type === type)!
      return { procedureId, names, userId: user._id }
    }
    return {
      [`${folder}joinPartyProcess`]: { userId: user._id },
      [`${folder}materialUploadSin`]: of(1),
      [`${folder}materialUploadSinMore`]: of(3),
      [`${folder}materialUploadSinMore2`]: of(2),
      [`${folder}materialUploadSinMore3`]: of(4),
      [`${folder}stageList`]: of(2),
      [`${folder}stagedetail`]: of(1),
    }
  },
})
