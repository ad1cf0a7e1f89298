/*
 * Shows one assessment as a set of tabs, each tied to a right handed over by the window that
 * opened it. `tabs` pairs each right with a function that builds the tab, and `list` makes such
 * functions for the three tabs that differ only in address and look. A granted tab is built once
 * during setup, and a tab without its right is locked and loads nothing. Changing tabs calls
 * `renew`.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek, type Vek } from '../../core/client/vek'
import { Avatar } from '../../core/kit/display/avatar'
import { useListTab } from '../../core/kit/lists/list_tab'
import { Page } from '../../core/kit/page/page'
import { Nothing } from '../../core/kit/page/section'
import { type TabPage, TabPages } from '../../core/kit/page/tab_pages'
import {
  type AssessedRecord,
  type AssessmentParams,
  type AssessmentRights,
  fillStates,
  firstLetters,
  period,
  stateColor,
} from '../assessment_record'
import { type Openable, openSheet, openWhileScoring, renew } from './openings'
import { useSummary } from './summary'

/**
 * What differs between the lists of assessed people and organisations; `list` supplies the rest of
 * the row.
 */
interface Look {
  /**
   * Used twice for each row, once for the text at the right and once to find its colour.
   */
  label: (assessed: AssessedRecord) => unknown
  /** A line of its own, such as from when until when. */
  line?: (assessed: AssessedRecord) => string
  /**
   * Puts the position before each row, counted from 1, and also shortens the department's name.
   */
  numbered?: true
  /**
   * Receives the record with the assessment's id added as `pageid`, since the record alone does
   * not carry it here.
   */
  open: (vek: Vek, assessed: Openable) => unknown
}

/**
 * Builds a tab for one assessment. It has to be called during the component's setup, as it may set
 * up a list with state of its own.
 */
type Use = (vek: Vek, title: string, partyAssessId?: string) => TabPage

/**
 * Works in two steps: the address and look are fixed when `tabs` is defined, while the window and
 * the assessment's id follow when the page is set up.
 */
const list =
  (endpoint: string, { label, line, numbered, open }: Look): Use =>
  (vek, title, partyAssessId) => {
    // A record of `type` 1 is a person and gets a picture and a department, with '暂无' where the
    // department is empty. Other records show their name alone.
    const row = (assessed: AssessedRecord, at: number) => {
      const { _id, ckName, ckPhoto, ckBumenName } = assessed
      const isPerson = same(assessed.type, 1)
      return (
        <button
          key={_id}
          type="button"
          class="flex min-h-[60px] w-full items-center gap-3 border-b border-line px-4 py-2.5 text-left"
          onClick={() => open(vek, { ...assessed, pageid: partyAssessId })}
        >
          {numbered && <span class="min-w-6 text-center text-muted tabular-nums">{at + 1}</span>}
          {isPerson && <Avatar class="size-11" fileId={ckPhoto} />}
          <span class="min-w-0 flex-1">
            <span class="block wrap-anywhere">{ckName}</span>
            {isPerson && (
              <span class="block text-sm text-muted">
                {(numbered ? firstLetters(ckBumenName, 18) : textOf(ckBumenName)) || '暂无'}
              </span>
            )}
            {line && <span class="block text-sm text-muted">{line(assessed)}</span>}
          </span>
          <span class={['flex-none', stateColor(label(assessed))]}>{textOf(label(assessed))}</span>
        </button>
      )
    }
    // The assessment's id is the only condition sent, so each address decides by itself which
    // records belong in its tab.
    return useListTab<AssessedRecord>(vek, { title, endpoint, fields: { partyAssessId }, row })
  }

/**
 * The order here is the order of the tabs on the page. The first entry of each must be the name of
 * a right, as it is looked up in the window's parameters.
 */
const tabs: [right: keyof AssessmentRights, title: string, use: Use][] = [
  [
    'tianBao',
    '考核填报',
    list('assessRecord/queryAssessFillAll', {
      // `fill` is used as an index into the states, so a code without an entry gives an empty
      // label.
      label: ({ fill }) => fillStates[Number(fill)],
      line: ({ formtStartfillDate, formtEndfillDate }) => `填报时间：${period(formtStartfillDate, formtEndfillDate)}`,
      open: (vek, assessed) => openSheet(vek, 'filldetail', assessed),
    }),
  ],
  [
    'pingYi',
    '考核评分',
    list('assessRecord/queryAssKhFill', {
      // Only a `check` of 1 counts as scored; a missing value reads as not yet scored.
      label: ({ check }) => (same(check, 1) ? '已评分' : '未评分'),
      line: ({ formtStartMarkDate, formtEndMarkDate }) => `评分时间：${period(formtStartMarkDate, formtEndMarkDate)}`,
      open: openWhileScoring,
    }),
  ],
  [
    'jieGuo',
    '考核结果查询',
    list('assessRecord/queryFillEndAll', {
      label: ({ evalScoretotal }) => evalScoretotal,
      numbered: true,
      // The record's own id goes along a second time as `scoreid`, together with a mark saying
      // that the sheet is opened from the results.
      open: (vek, assessed) => openSheet(vek, 'scoredetail', assessed, { who: 'jieguo', scoreid: assessed._id }),
    }),
  ],
  ['guanLi', '考核管理', useSummary],
]

/** An assessment: each right opens a tab of its own. */
export default defineComponent(() => {
  const vek = useVek()
  // Once `pageid` is taken out, what remains are the rights, which are looked up by the keys in
  // `tabs`.
  const { pageid, ...rights } = vek.params<AssessmentParams>()
  // With `tianBao` 1 and the other rights 0, the first tab loads its list and the other three are
  // locked. `use` is not called for those, so no request is made for them.
  const pages = tabs.map(
    ([right, title, use]): TabPage =>
      same(rights[right], 1) ? use(vek, title, pageid) : { title, locked: true, content: () => null },
  )
  // The notice about missing rights appears only when not a single tab is open; one granted right
  // is enough to leave it out.
  return () => (
    <Page title="党建考核" fixed>
      <TabPages pages={pages} onChange={() => renew(vek)} />
      {pages.every(({ locked }) => locked) && (
        <div class="flex-1">
          <Nothing class="px-4 pt-4" text="您没有查看该考核的权限" />
        </div>
      )}
    </Page>
  )
})
