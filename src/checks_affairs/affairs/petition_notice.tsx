/*
 * Draws one of four written notices as a table in the manner of a paper form. The `notice` prop
 * picks an entry of `notices`, `rowsOf` joins it with the steps recorded for the affair, and the
 * component renders each resulting pair as a heading and a value cell. Without an `affairId`
 * nothing is requested and `rowsOf` works from empty records, which gives a form to fill in by
 * hand.
 */
import { defineComponent } from 'vue'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { useAnswer } from '../../core/kit/page/record'
import { type Affair, affairOf, refusals, type StageRecord } from './affair_record'

/** A cell of the paper form; where the sheet is filled in by hand it stays empty. */
type Cell = readonly [label: string, value?: unknown]

/**
 * The optional parts shape the table: `handler` and `more` add rows, `delivered` replaces the row
 * on who gave notice.
 */
interface Notice {
  title: string
  /** The step whose decision it tells, and which the requester answers. */
  decision: 3 | 4
  /** Whoever handles the matter stands on it. */
  handler?: true
  /** What is decided. */
  text: (decision: StageRecord) => unknown
  label: string
  /** Further rows between the decision and the requester's answer. */
  more?: Cell[]
  /** Who brings it to the requester is filled in by hand. */
  delivered?: true
}

/**
 * A function, so that each place gets a node of its own: the date line occurs twice in a notice,
 * under the seal and under the signature. `whitespace-pre` keeps the run of spaces as room for
 * writing.
 */
const dateLine = () => <p class="text-right whitespace-pre">{'年      月      日'}</p>
/**
 * Puts each part in a paragraph of its own and the lines for seal and date beneath them. The index
 * is enough as a key, since the parts of a notice keep their order.
 */
const sealed = (...parts: unknown[]) => (
  <>
    {parts.map((part, at) => (
      <p key={at} class="text-left">
        {part}
      </p>
    ))}
    <p class="pt-4 text-right whitespace-pre">{'盖章：          '}</p>
    {dateLine()}
  </>
)
const hereby = '特此告知。'

/**
 * `satisfies` checks the entries and still keeps their keys, from which the component takes the
 * permitted values of its prop.
 */
const notices = {
  acceptance: {
    title: '信访事项受理告知书',
    decision: 3,
    handler: true,
    label: '信访事项受理告知',
    // The date is the one that the acceptance step tells as the chosen time; here it becomes the
    // day by which an answer is promised.
    text: ({ formatStarTime }) =>
      sealed(
        `你（们）反映的问题，予以受理。按照国家《信访条例》规定，将于${textOf(formatStarTime)}（最长不超过受理后60日）前办理并书面答复你（们），在此期间，不应重复来访或越级上访。`,
        hereby,
      ),
  },
  extension: {
    title: '信访事项延长办理期限告知书',
    decision: 4,
    handler: true,
    label: '信访事项延长办理期限告知',
    // For an extension `content` holds the number of days, not an opinion: '10' reads as an
    // extension of 10 days in the sentence.
    text: ({ formatStarTime, content }) =>
      sealed(
        `你（们）反映的问题，我们于${textOf(formatStarTime)}受理，因情况比较复杂，现不能在60日内办结。根据《信访条例》的规定，经Toverin党委主要领导批准，延长办理期限${textOf(content)}日（注：最长不超过30日），请耐心等候。在此期间，不应重复来访或越级上访。`,
        hereby,
      ),
  },
  refusal: {
    title: '信访事项不予受理告知书',
    decision: 3,
    label: '不予受理告知',
    text: ({ formtOption, adress }) =>
      sealed(
        `你（们）反映的问题，按照国家《信访条例》及有关规定，属于不予受理的第${textOf(formtOption)}类情况。建议向${textOf(adress)}提出。`,
        hereby,
      ),
    more: [
      [
        '不予受理的五类情况',
        <ol class="list-[upper-alpha] pl-5 text-left">
          {refusals.map(text => (
            <li key={text}>{text}</li>
          ))}
        </ol>,
      ],
    ],
  },
  opinion: {
    title: '信访事项处理意见书',
    decision: 4,
    handler: true,
    label: '处理意见',
    delivered: true,
    // Draws on the same step as the extension, but here `content` is the opinion itself. The two
    // breaks set it apart from the closing sentence on how to contest it.
    text: ({ content }) =>
      sealed(
        textOf(content),
        <br />,
        <br />,
        '如对此处理意见不服，可在收到本意见之日起30日内向Dunvary书面提出复查申请，或通过司法途径解决问题。',
      ),
  },
} satisfies Record<string, Notice>

/**
 * Each inner array is one table row. Three pairs make six columns, and the value of a lone pair
 * spans five, which gives six again with its heading; a row of two pairs would fall short. The
 * facts come from several steps: date and matter from 0, handlers from 2, department from 3.
 */
function rowsOf({ decision, handler, text, label, more = [], delivered }: Notice, affair?: Affair): Cell[][] {
  const { entity, data = {} } = affair ?? {}
  // The first record of a step is the decision. A step not reached yet gives an empty object, so
  // its fields read as undefined instead of throwing.
  const step = (key: number): StageRecord => data[key]?.[0] ?? {}
  // The second record of the deciding step is the requester's answer, which goes into the last row
  // above the signature.
  const answer = textOf(data[decision]?.[1]?.content)
  return [
    [
      ['信访件编号', entity?._id],
      ['信访人姓名', entity?.applyUserName],
      ['信访人单位及部门', entity?.applyBumenName],
    ],
    [
      ['身份证号', entity?.applyUID],
      ['联系电话', entity?.applyPhone],
      ['信访日期', step(0).formatStarTime],
    ],
    [['信访人住址', entity?.applyAdress]],
    [['随访人姓名']],
    [['信访事项', <span class="block min-h-24">{textOf(step(0).title)}</span>]],
    ...(handler ? [[['受理部门', step(3).bumenName], ['经办人', step(2).toUserNames], ['联系电话']] as Cell[]] : []),
    [[label, text(step(decision))]],
    ...more.map(cell => [cell]),
    delivered
      ? [['送达时间'], ['送达人'], ['联系电话']]
      : [
          ['告知时间', step(3).createTimeFormat],
          ['告知人', entity?.applyUserName],
          ['联系电话', entity?.applyPhone],
        ],
    [
      [
        '信访人意见',
        <>
          <p class={[answer && 'text-left']}>{answer}</p>
          <br />
          <p class="text-right whitespace-pre">{'信访人签字：          '}</p>
          {dateLine()}
        </>,
      ],
    ],
  ]
}

const notes = ['本告知书一式三份，办理部门及信访部门各一份，信访人留存一份', '表格不够可另附纸，并骑页加盖公章']
// Where large letters leave no room for six columns, each label stands in a line with its value.
const border = 'border border-ink px-1 py-2 wrap-anywhere @max-xs:-mr-px @max-xs:-mb-px @max-xs:content-center'

/** The written notice of a decision, laid out as the paper form. */
export default defineComponent((props: { notice: keyof typeof notices }) => {
  const vek = useVek()
  // The annotation widens the entry to `Notice`, so that optional parts it lacks can be read as
  // well.
  const notice: Notice = notices[props.notice]
  const affairId = vek.param('affairId')
  // The hook may stand behind a condition because setup runs once per instance.
  const affair = affairId ? useAnswer(vek, 'app/affair/fidAffair', { affairId }, affairOf) : undefined
  // `missing` applies only when an affair was asked for and has no value; the blank form is not
  // treated as missing. In each pair the value cell's key is the label plus a space, because
  // siblings in a row must not share a key.
  return () => (
    <Page title={notice.title} missing={affair && !affair.value}>
      <div class="@container p-3">
        <h2 class="pb-3 text-center text-lg font-medium">{notice.title}</h2>
        <table class="w-full table-fixed border-collapse text-center text-sm leading-snug text-balance @max-xs:block">
          <tbody class="@max-xs:block">
            {rowsOf(notice, affair?.value).map((cells, at) => (
              <tr key={at} class="@max-xs:grid @max-xs:grid-cols-[6rem_1fr]">
                {cells.map(([label, value]) => [
                  <th key={label} class={[border, 'font-normal']}>
                    {label}
                  </th>,
                  <td key={`${label} `} class={[border, 'whitespace-pre-line']} colspan={cells.length === 1 ? 5 : 1}>
                    {value}
                  </td>,
                ])}
              </tr>
            ))}
          </tbody>
        </table>
        <ol class="list-decimal py-3 pl-5 text-sm text-muted">
          {notes.map(note => (
            <li key={note}>{note}</li>
          ))}
        </ol>
      </div>
    </Page>
  )
})
