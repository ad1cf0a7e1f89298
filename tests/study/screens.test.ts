/*
 * Runs the shared screen tests over the study screens. Those that show one category, item or
 * document get their parameters from the demo's library, so that the ids can be found there. The
 * viewer and the comment screens are given fixed values.
 */
import { studyItems } from '../../demo/study/study_library'
import screens from '../../src/study/screens'
import { testScreens } from '../every_screen'
import { askAs } from '../phone'

testScreens(screens, {
  async params(demo) {
    const { categories, items } = studyItems(demo.tenant)
    const { data } = await askAs(demo, '13800000003', 'docData/query')
    // Takes the first item of the type. The library must hold one of each type asked for, or
    // reading its id throws.
    const studyId = (type: number) => ({ studyId: items.find(item => item.type === type)!._id })
    // The answer wraps the list twice. Its first record is passed whole, not by id, to both detail
    // screens.
    const [datumId] = data.data
    return {
      'gaiban/study/classifyList': { studyId: categories[0]._id, title: categories[0].categoryName },
      'gaiban/study/video': studyId(1),
      'gaiban/study/voice': studyId(2),
      'gaiban/study/doc': studyId(3),
      'gaiban/study/docViewer': { docUrl: '_downloads/1.pdf', fileid: '1.pdf' },
      'gaiban/study/reply': { type: 1, type_id: '1', _pid: '2', commenterName: '林雪' },
      'gaiban/study/addComments': { type: 1, type_id: '1' },
      'dy/theme/studys/datumDetail': { datumId },
      'gaiban/funmodule/studys/datumDetail': { datumId },
    }
  },
})
