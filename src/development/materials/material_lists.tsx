/*
 * Lists the documents of a case file, either as links to a screen for each document or as cards
 * that show the content at once. The opening parameters give the person, step and stage for the
 * query, and also decide whether something may be added. Most of the lists share one query, while
 * thought reports use another that goes without a stage.
 */
import { Cell } from 'vant'
import { filled } from '../../core/client/form_check'
import type { Vek } from '../../core/client/vek'
import { to } from '../../core/kit/details/detail_kind'
import { listScreen, type RecordList } from '../../core/kit/lists/list_screen'
import type { DevelopmentParams, MaterialRecord } from '../development_record'
import { type Step, stepOf } from '../steps'
import { talkRows, trainingRows } from './material_view'

type Materials = RecordList<MaterialRecord>

/**
 * An absent step gives an empty text, so an unknown key still yields a usable title.
 */
const titleOf = (step?: Step): string => step?.title ?? step?.name ?? ''

/** The documents of the step that the screen was opened for, page by page. */
const ofStep = ({ _id, stKey, type }: DevelopmentParams) =>
  ({
    endpoint: 'deveRecord/query',
    fields: () => ({ stKey, recrutId: _id, 'type|integer': type }),
    empty: '暂无数据',
  }) satisfies Partial<Materials>

/** A step of which there are many documents: each has a screen of its own. */
function several(vek: Vek, adds: boolean): Materials {
  // Adding is withheld for any `flag` that is set, even 0. A `status` withholds it only for the
  // step 'f1c'.
  const params = vek.params<DevelopmentParams>()
  const { _id, stKey, flag, status } = params
  const step = stepOf(stKey)
  const isTraining = step?.material === 'training'
  const form = isTraining ? 'uoloadPartyRecord.html' : 'uploadBranchYIJI.html'
  // The person's own view of the lessons only reads.
  const onlyRead = flag !== undefined || (status !== undefined && stKey === 'f1c')
  return {
    ...ofStep(params),
    title: titleOf(step),
    add:
      adds && step && !onlyRead
        ? { label: '添加', open: to(form, { type: step.stage, stKey, _id } satisfies DevelopmentParams) }
        : undefined,
    row(record, at) {
      const open = () =>
        isTraining
          ? vek.open('partyLessonRecord.html', { devId: record._id })
          : vek.open('branchYIjlist.html', { devId: record._id, stKey })
      // Lessons carry a title of their own. Other documents are told apart by number, and `at`
      // starts at 0, so the first one ends in "(1)".
      const title = isTraining ? record.title : `${titleOf(step)}(${at + 1})`
      return <Cell key={record._id} title={title} titleClass="wrap-anywhere" isLink center onClick={open} />
    },
  }
}

export default listScreen({
  several: vek => several(vek, true),
  ownSeveral: vek => several(vek, false),
  talks(vek): Materials {
    const params = vek.params<DevelopmentParams>()
    return {
      ...ofStep(params),
      title: titleOf(stepOf(params.stKey)),
      // The talk rows are shared with the material view and leave the content out, so it is
      // appended here.
      card: record => ({ rows: [...talkRows(record), ['谈话内容', record.content]] }),
    }
  },
  trainings: (vek): Materials => ({
    ...ofStep(vek.params<DevelopmentParams>()),
    title: '集中培训记录',
    card: record => ({ rows: trainingRows(record) }),
  }),
  // Here only a `flag` of 1, as number or text, stops adding, whereas any `status` does. An absent
  // flag becomes NaN, which is not 1, and so allows it.
  reports(vek): Materials {
    const { _id, type, sx, perMonth, flag, status } = vek.params<DevelopmentParams>()
    const adds = Number(flag) !== 1 && status === undefined
    return {
      title: '思想汇报',
      heading: '思想汇报记录',
      empty: '暂无数据',
      lead: filled(perMonth)
        ? `请按党组织要求，每${perMonth}个月提交1次思想汇报。 注意：思想汇报的提交请登录PC端完成`
        : '未设置',
      endpoint: 'deveRecord/queryByRecSkey',
      // The step key arrives as `sx` but the request calls it `stKey`.
      fields: () => ({ recrutId: _id, stKey: sx }),
      once: true,
      add: adds ? { label: '添加', open: to('addThoughtReport.html', { _id, type, sx }) } : undefined,
      row: ({ _id: devId, frmtCrtTime }) => (
        <Cell
          key={devId}
          title={frmtCrtTime}
          isLink
          center
          onClick={() => vek.open('thoughtRecordFJ.html', { devId })}
        />
      ),
    }
  },
})
