/*
 * Lists an evaluation's criteria for one person and takes a score or an option for each directly
 * in the list. The `kind` prop picks the wording, the request's extra fields and the saving
 * address, while `ruleid` decides between options and numbers. An answer goes through `save` into
 * `lines`, which tracks it by the criterion's id, and is written into the newest record of the
 * tree once taken. Opening a criterion first waits for its own answer, and leaving waits for those
 * of the whole page.
 */
import { Button } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { same } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { cutText, textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { PickerSheet } from '../../core/kit/forms/picker_sheet'
import { type Taken, useLines } from '../../core/kit/forms/saving_lines'
import { Page } from '../../core/kit/page/page'
import { inView } from '../../platform/windows/windows'
import { firstLetters } from '../assessment_record'
import { RuleBlocks, type RuleLook } from '../rules/rule_blocks'
import { notAllTaken, ScoreCell } from '../rules/score_cell'
import type { Quota, QuotaAnswer, QuotaClass, QuotaParams, QuotasParams } from './evaluation_record'
import { useQuotas } from './quota_tree'

/**
 * What sets one use of this page apart from another; the page's code asks for these values and not
 * for the name of the kind.
 */
interface Kind {
  title: string
  /** Stands before the name of whoever is assessed. */
  person: string
  /**
   * Shown in an empty score cell; choices by option do not use it.
   */
  hint: string
  /**
   * Joined to the request for a class's criteria, so `{ type: 0 }` arrives beside the class and
   * person ids.
   */
  asked?: Fields
  /** The last criterion of a class stands first. */
  reversed?: true
  /**
   * Where a score or choice given in the list is sent; the form for a single criterion has its own
   * address.
   */
  save: string
  /** Said to a choice when the time is over. */
  over: string
  /** One criterion: to be answered with words and pictures, or to be read. */
  opens: 'fill' | 'score'
}

const selfAssess = 'democratic/userDetail/selfAssess'
/**
 * Shared by both appraisals. It has no `asked`, so their criteria are requested without a `type`.
 */
const appraised = { person: '评议对象：', save: selfAssess, over: '当前评议已结束，无法评分' }

/**
 * `satisfies` checks each entry and still keeps the literal keys, from which the type of the
 * `kind` prop is made.
 */
const kinds = {
  ownAssessment: {
    title: '自评',
    person: '考核对象：',
    hint: '请输入',
    asked: { type: 0 },
    save: selfAssess,
    opens: 'fill',
    over: '当前考核已结束，无法进行评分',
  },
  ownAppraisal: { ...appraised, title: '自评', hint: '请输入', reversed: true, opens: 'fill' },
  othersAppraisal: { ...appraised, title: '评分', hint: '请填报', opens: 'score' },
  othersAssessment: {
    title: '评分',
    person: '考核对象：',
    hint: '请填报',
    asked: { type: 1 },
    opens: 'score',
    save: 'demo/partyCheck/assessScore',
    over: '考核结束，无法进行评分',
  },
} satisfies Record<string, Kind>

/** What a class says over its criteria. */
export const classHeading = ({ name, score }: QuotaClass) => ({
  name: cutText(name, 12),
  total: Number(score) ? `总分${textOf(score)}分` : '',
})

/** All criteria of an evaluation for one person, with the answers that are given here. */
export default defineComponent((props: { kind: keyof typeof kinds }) => {
  const vek = useVek()
  // Answers are being given here.
  vek.window.renews = 'after changes'
  const kind: Kind = kinds[props.kind]
  const params = vek.params<QuotasParams>()
  const { baseId = '', title, peoplename, peopleid = '', ruleid } = params
  // Only `types` 1 allows answers. With other values scores are plain text, the foot with its
  // button is missing, and a choice is refused with a message.
  const isOpen = same(params.types, 1)
  const lines = useLines(vek)
  const quotas = useQuotas(vek, params, quotaClassifyId => [
    'democratic/quotaDetail/queryQuotaDetailAndRecord',
    { quotaClassifyId, mutualUserId: peopleid, ...kind.asked },
  ])
  // One sheet serves all criteria, and `quota` remembers whose choice is being made. Leaving only
  // hides it, so `quota` stays set until another criterion is tapped.
  const sheet = shallowReactive({
    quota: undefined as Quota | undefined,
    show: false,
    values: [] as (string | number)[],
  })
  const state = shallowReactive({ busy: false })

  // Gives undefined for an unanswered criterion and also for an answer whose option is no longer
  // in the list.
  const optionOf = ({ democraticScoreRecord: answer }: Quota) =>
    quotas.options.find(({ _id }) => same(_id, answer?.ruleOptionId))

  // `answer` holds only what changed, either the score or the option's id and name. The id of a
  // known record is sent along, while an empty one becomes undefined. Once taken, the answer is
  // laid over the newest record and not over the `quota` passed in, which may have been replaced
  // meanwhile. The spread order keeps an existing `_id`; a first answer gets an empty one.
  function save(quota: Quota, answer: Partial<QuotaAnswer>): Promise<Taken> {
    const known = quota.democraticScoreRecord
    const fields = { democraticBasicId: baseId, quotaDetailId: quota._id, mutualUserId: peopleid, ...answer }
    return lines.save(quota._id, kind.save, { ...fields, _id: known?._id || undefined }, () => {
      const newest = quotas.tree!.newest(quota)
      newest.democraticScoreRecord = { _id: '', ...newest.democraticScoreRecord, ...answer }
      vek.toast('评分成功')
    })
  }

  /** The option that was chosen last for each criterion, by the criterion's id. */
  const chosen = new Map<string, { quota: Quota; option: string }>()
  const leaveSheet = () => {
    sheet.show = false
  }
  // The sheet closes whatever was picked. An id that matches no option ends here, and so does a
  // choice after the time is over. The choice is noted in `chosen` before it is sent, because
  // `leave` needs it even if no reply comes.
  function choose([id]: (string | number)[]): void {
    leaveSheet()
    const option = quotas.options.find(({ _id }) => same(_id, id))
    if (!option || !sheet.quota) return
    if (!isOpen) return vek.toast(kind.over)
    chosen.set(sheet.quota._id, { quota: sheet.quota, option: option._id })
    save(sheet.quota, { ruleOptionId: option._id, ruleOptionName: option.name })
  }

  // The button shows the option held in the record, not the one just picked, so it changes only
  // after the answer has been taken.
  const choice = (quota: Quota) => {
    const option = optionOf(quota)
    const open = () => Object.assign(sheet, { quota, show: true, values: option ? [option._id] : [] })
    return (
      <button
        type="button"
        class={['min-h-11 rounded-lg border border-line px-1', !option && 'text-faint']}
        onClick={open}
      >
        {option?.name ?? '请选择'}
      </button>
    )
  }
  // A missing score shows as '--' when reading and as the kind's hint when answering.
  const score = (quota: Quota, number: string) => {
    const given = textOf(quota.democraticScoreRecord?.score)
    return isOpen ? (
      <ScoreCell
        label={`${number} 分数`}
        hint={kind.hint}
        value={given}
        save={score => save(quota, { score })}
        {...{ rule: quota, lines }}
      />
    ) : (
      <span>{given || '--'}</span>
    )
  }

  // Tells the rule blocks how to draw a criterion. Without a `ruleid` the criterion's own `score`
  // is passed as its worth, and the last column holds a number instead of a choice.
  const look: RuleLook<QuotaClass, Quota> = {
    heading: classHeading,
    text: ({ detail }) => detail,
    order: ({ sort }) => sort,
    ...(!ruleid && { worth: ({ score }: Quota) => score }),
    reversed: kind.reversed,
    head: ruleid ? '选项' : '分数',
    value: ruleid ? choice : score,
    way: () => '查看',
    // Waits until this criterion's answer has arrived, as the next page needs its record. If it
    // did not arrive, or the user has left this window meanwhile, nothing opens.
    async onOpen(quota, { record }) {
      if (!(await lines.arrived(quota._id)) || !inView(vek.window)) return
      lines.open(quota._id)
      const newest = quotas.tree!.newest(quota)
      const isAnswered = ruleid ? optionOf(newest) : newest.democraticScoreRecord
      const fills = kind.opens === 'fill'
      // `types` says whether the next page may be filled in, and `seeTypes` whether there is an
      // answer to load. For a 'fill' kind that is open, an unanswered criterion gives 1 and 1 and
      // an answered one 1 and 2. A 'score' kind, or one whose time is over, gives 2 and 2.
      vek.open(`${kind.opens}.html`, {
        democraticBasicId: baseId,
        quotaClassifyId: record._id,
        mutualUserId: peopleid,
        zbid: quota._id,
        types: fills && isOpen ? 1 : 2,
        seeTypes: fills && isOpen && !isAnswered ? 1 : 2,
        ruleid: ruleid || undefined,
        myid: newest.democraticScoreRecord?._id ?? '',
      } satisfies QuotaParams)
    },
  }

  /** Every answer has been sent by now; this leaves once all have been taken. */
  async function leave(): Promise<void> {
    // A second tap during the wait must not start another round, which could close the window
    // twice.
    if (state.busy) return
    state.busy = true
    // The choices can be compared only after this first wait, when no answer is still under way.
    await lines.settled()
    // A choice without an answer may have arrived all the same.
    for (const { quota, option } of chosen.values()) {
      // If the newest record already holds the option chosen last, its line is dropped, so that a
      // lost reply does not keep the user here.
      if (same(quotas.tree?.newest(quota).democraticScoreRecord?.ruleOptionId, option)) lines.forget(quota._id)
    }
    // Asked again because lines may just have been dropped; this result decides whether the page
    // closes.
    const taken = await lines.settled()
    state.busy = false
    if (!taken) {
      // A choice that was not taken has left no trace on the page: it is told of once.
      if (ruleid) lines.forgetAll()
      return vek.toast(notAllTaken, 3500)
    }
    // Somebody may have gone on to a criterion.
    if (inView(vek.window)) vek.closeMe()
  }
  const foot = () => (
    <Button block type="primary" loading={state.busy} onClick={leave}>
      保存
    </Button>
  )
  return () => (
    <Page title={kind.title} missing={!quotas.ready()} v-slots={isOpen && { foot }}>
      <header class="px-4 py-3">
        <h2 class="text-lg font-medium">{firstLetters(title, 12)}</h2>
        <p class="text-muted">
          {kind.person}
          {peoplename}
        </p>
      </header>
      {quotas.tree && <RuleBlocks tree={quotas.tree} look={look} empty="暂无评分细则" />}
      <PickerSheet
        show={sheet.show}
        title="选项"
        columns={[quotas.options.map(({ _id, name }) => ({ text: name, value: _id }))]}
        values={sheet.values}
        onConfirm={choose}
        onLeave={leaveSheet}
      />
    </Page>
  )
})
