/*
 * Defines two lists of people that share an endpoint, a name search and a way of drawing rows, and
 * differ in title and filter. Opening parameters choose the filter, and a tap passes the person's
 * id and a stage on to the case screen.
 */
import { same } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import { listScreen, type RecordList } from '../../core/kit/lists/list_screen'
import { type DevelopmentParams, type DevelopmentRecord, stages } from '../development_record'
import { developmentRow } from './development_row'

type People = RecordList<DevelopmentRecord>

const byName = { endpoint: 'recruit/queryAdmin', search: '搜索人名' } satisfies Partial<People>

/**
 * The stage comes from a function because the lists know it differently: one has a single stage
 * for everybody, the other must ask each record.
 */
const row = (vek: Vek, type: (record: DevelopmentRecord) => DevelopmentParams['type']) => (record: DevelopmentRecord) =>
  developmentRow(record, () =>
    vek.open('joinApperList.html', {
      devId: record._id,
      type: type(record),
    } satisfies DevelopmentParams),
  )

export default listScreen({
  /** Everybody at one stage. */
  stage(vek): People {
    const { type } = vek.params<DevelopmentParams>()
    return {
      ...byName,
      title: stages.find(({ code }) => same(code, type))?.name,
      fields: name => ({ 'type|integer': type, 'regex:user.name': name }),
      row: row(vek, () => type),
    }
  },
  /** Who may skip steps, opened with their stages as a text, or has been admitted so, opened with the stage alone. */
  fastTrack(vek): People {
    const { type } = vek.params<{ type?: string | number }>()
    // A parameter of 3 filters by that stage and `isPromotion` 1. Any other value is passed on
    // unchanged as the set of stages to match.
    const admitted = same(type, 3)
    return {
      ...byName,
      title: admitted ? '已火线入党人员管理' : '可火线入党人员管理',
      fields: name => ({
        'regex:user.name': name,
        ...(admitted ? { 'type|integer': 3, 'isPromotion|integer': 1 } : { 'in:type|array-integer': type }),
      }),
      row: row(vek, record => record.type),
    }
  },
})
