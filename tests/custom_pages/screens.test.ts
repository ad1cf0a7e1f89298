/*
 * Runs the shared checks of testScreens over the table of custom-page screens and supplies the
 * parameters for those listed here. The parameters are worked out from the demo handed in, so
 * their module, honour and instance ids belong to that demo's tenant. A value is either an object
 * of fields or a ready query string.
 */
import { honours } from '../../demo/custom_pages/honours'
import { instances } from '../../demo/workflow/instances'
import { moduleParams } from '../../src/core/kit/modules/module_tiles'
import screens from '../../src/custom_pages/screens'
import { testScreens } from '../every_screen'
import { moduleOf } from '../phone'

testScreens(screens, {
  params(demo) {
    // An honour is found through its module: its reuseFunctionCategoryId has to equal the _id of
    // the module with this code. Without a match, activityid becomes undefined and nothing throws
    // at the lookup.
    const honour = (code: string) =>
      honours(demo.tenant).find(honour => honour.reuseFunctionCategoryId === moduleOf(demo, code)._id)
    // Used twice: multistage gets the whole object, multistage2 only its sonData, as URL-encoded
    // JSON.
    const news = moduleParams(moduleOf(demo, 'dangJianYaoWen'))
    const models = [{ fileName: 'name', fileDisplayName: '姓名' }]
    return {
      'dy/theme/honour/list': moduleParams(moduleOf(demo, 'rongYuQiang')),
      'dy/theme/honour/peopledetail': { activityid: honour('youXiuDangYuan')?._id },
      'dy/theme/honour/sectiondetail': { activityid: honour('hongQiZhiBu')?._id },
      'dy/theme/search/searchlist': { pageId: '9001', pageTitle: '人员查询' },
      'dy/theme/search/datadetail': { ids: '30001', customQueryId: '9001', tTitle: '陈建国', models },
      'dy/theme/workflowdata/workflowdata': { pageId: '8002', pageTitle: '采购数据' },
      'dy/theme/workflowdata/datadetail': { ids: instances(demo.tenant)[0]._id, tTitle: '采购', models },
      'dy/theme/preview': '?pageid=6001',
      'dy/theme/openurl': { pageHref: 'http://localhost:1/', pagename: '链接' },
      'dy/theme/subscribe/branchlist': { ids: moduleOf(demo, 'dingYueHao')._id },
      'dy/theme/subscribe/index': { functioncategoryId: moduleOf(demo, 'dyhGangKou')._id, title: '港口一线' },
      'dy/theme/multistage': news,
      'dy/theme/multistage2': `?sonData=${encodeURIComponent(JSON.stringify(news.sonData))}`,
      'dy/theme/module': '?actCode=xueXiJiaoYu',
    }
  },
})
