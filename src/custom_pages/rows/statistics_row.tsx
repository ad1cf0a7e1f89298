/*
 * Turns one module's counters into short lines of text and draws them beneath its icon and name.
 * The record's `functionType` picks an icon and a list of measures, and each measure names the
 * counter that it reads. The text is made by a plain function apart from the drawing, so it can be
 * had without the row.
 */
import { Icon, type IconName } from '../../core/kit/display/icon'

type Counter = 'newNum' | 'num' | 'userNum' | 'dianZanNum' | 'pingLunNum' | 'shouCangNum'

/** Numbers of one kind of module. */
export type StatisticsRecord = { _id?: string; name: string; functionType: number | string } & Partial<
  Record<Counter, number>
>

type Measure = [name: string, unit: string, counter: Counter]

const events: Measure[] = [
  ['数量', '个', 'num'],
  ['人次', '次', 'userNum'],
]

const kinds: Record<number, { icon: IconName; measures: Measure[] }> = {
  1: { icon: 'news', measures: [['数量', '个', 'newNum']] },
  3: { icon: 'flag', measures: events },
  4: { icon: 'assembly', measures: events },
  5: {
    icon: 'discussion',
    measures: [
      ['数量', '个', 'dianZanNum'],
      ['数量', '个', 'pingLunNum'],
      ['收藏', '次', 'shouCangNum'],
    ],
  },
  12: { icon: 'study', measures: events },
}

/** What stands before a measure in place of the record's name. */
const prefixes: Record<string, string[]> = { 学习: ['课件'], 论坛: ['点赞', '评论', '收藏'] }

/**
 * A prefix is found by the record's name and the measure's place, so `prefixes` has to keep the
 * order of the measures. A record named 论坛 of kind 5 with a `dianZanNum` of 7 begins with
 * "点赞数量（7个）". A kind that is not in the table gives no lines, and a missing counter leaves only
 * the unit: "（个）".
 */
export function statisticsLines(record: StatisticsRecord): string[] {
  const { name, functionType } = record
  return (kinds[Number(functionType)]?.measures ?? []).map(
    ([measure, unit, counter], at) =>
      `${prefixes[name]?.[at] ?? name ?? ''}${measure}（${record[counter] ?? ''}${unit}）`,
  )
}

export function StatisticsRow({ record }: { record: StatisticsRecord }) {
  const lines = statisticsLines(record)
  return (
    <div class="flex items-center gap-4 border-b border-line px-4 py-3">
      <span class="grid size-14 flex-none place-items-center rounded-lg bg-theme-soft text-theme *:size-7">
        <Icon name={kinds[Number(record.functionType)]?.icon ?? 'report'} />
      </span>
      <div class="min-w-0">
        <h3 class="font-medium">{record.name}</h3>
        {lines.map((line, at) => (
          <p key={at} class="mt-0.5 text-sm text-muted">
            {line}
          </p>
        ))}
      </div>
    </div>
  )
}
