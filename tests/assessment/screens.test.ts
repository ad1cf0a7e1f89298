/*
 * Gives testScreens the fields that the assessment screens are opened with. They are worked out
 * from the demo tenant: opened joins the running assessment with the account of one phone, and
 * evaluated joins a finished evaluation with an appeal and a fixed account. The result is keyed by
 * the beginnings of screen paths.
 */
import { assessments } from '../../demo/assessment/assessments'
import { evaluations, measured } from '../../demo/assessment/evaluations'
import { appeals } from '../../demo/assessment/publications'
import { functionModules } from '../../demo/tenant/function_modules'
import screens from '../../src/assessment/screens'
import { testScreens } from '../every_screen'
import { account } from '../phone'

testScreens(screens, {
  // Each looks at what is already over.
  bare: ['gaiban/manage/partyAssess/hulist', 'gaiban/manage/partyAssess/scorelist'],
  drafts: ['dy/theme/partyCommit/selectBumen'],
  params(demo) {
    const running = assessments(demo.tenant)[0]
    // goid joins assessment, account and first rule with hyphens: ids 5, 7 and 9 give '5-7-9'.
    const opened = (phone: string) => {
      const { _id: ckid, name: ckname } = account(demo, phone)
      return {
        pageid: running._id,
        relubigid: running._id,
        title: running.title,
        ckid,
        ckname,
        type: 1,
        fill: 0,
        tianBao: 1,
        pingYi: 1,
        jieGuo: 1,
        guanLi: 1,
        editor: '编辑',
        assessType: 1,
        goid: `${running._id}-${ckid}-${running.rules[0]._id}`,
      }
    }
    const evaluated = (functionType: number) => {
      const { _id: peopleid, name: peoplename, bumenId } = account(demo, '13800000001')
      // The first finished evaluation whose module has the wanted functionType is taken. Without
      // one, found is undefined and reading found.ruleSettingType below throws.
      const found = evaluations(demo.tenant).find(
        ({ finishState, functionCategoryId }) =>
          finishState === 2 &&
          functionModules(demo.tenant).some(
            module => module._id === functionCategoryId && module.functionType === functionType,
          ),
      )!
      const [appeal] = appeals(demo.tenant)
      // The dates stand after the spread, so they replace those of found, while _id and name
      // remain its own.
      const { _id, name, startTime, endTime } = { ...found, startTime: '2026-01-01', endTime: '2026-02-01' }
      return {
        baseid: _id,
        baseId: _id,
        basicid: _id,
        title: name,
        ruleType: found.ruleSettingType,
        ruleid: '',
        peopleid,
        peoplename,
        mutualUserId: peopleid,
        organizationid: bumenId,
        types: 1,
        seeTypes: 2,
        zbid: measured(_id).quotas[0]._id,
        userid: `${_id}-${peopleid}`,
        seetype: '1',
        startTime,
        endTime,
        ids: appeal.assessStatisticsId,
        appealId: appeal._id,
        functionCategoryId: appeal.functionCategoryId,
        assessStatisticsId: appeal.assessStatisticsId,
        names: name,
        type: '0',
        accept: 1,
        examine: 1,
      }
    }
    // The two theme folders lie under 'dy/' but need the fields of an evaluation.
    return {
      'dy/': opened('13800000001'),
      'gaiban/': opened('13800000003'),
      'dy/theme/partyAssess/': evaluated(22),
      'dy/theme/partyCommit/': evaluated(21),
    }
  },
})
