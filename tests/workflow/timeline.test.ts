/*
 * Checks how records of a workflow become steps of a timeline, without rendering anything. The
 * first table feeds nodeStep with the nodes of a process, the second logStep with entries of its
 * log; both compare the mark, the rows and the action of the step that comes back. Action codes
 * appear as numbers and as strings, and both forms have to work.
 */
import { expect, test, vi } from 'vitest'
import { logStep, nodeStep } from '../../src/workflow/node/steps'
import type { NodeStep, WorkflowLogEntry } from '../../src/workflow/workflow_record'

const handled = { disposeUserName: '张伟', disposeDateFormat: '2026-12-20 10:00' }
const who = [
  ['处理人', '张伟'],
  ['处理时间', '2026-12-20 10:00'],
]

/**
 * more has three values: left out, the step has no action; false, it has one labelled 更多 whose tap
 * does not call open; true, the tap calls it once.
 */
const stations: [
  what: string,
  node: Partial<NodeStep>,
  last: boolean,
  mark: string,
  rows: unknown[],
  more?: boolean,
][] = [
  [
    'handled',
    { ...handled, executableAction: '7', explain: '填错了' },
    true,
    'done',
    [...who, ['处理动作', '撤销'], ['处理说明', '填错了']],
  ],
  [
    'open',
    { ...handled, executableAction: '0' },
    true,
    'open',
    [
      ['处理动作', '待处理'],
      ['处理说明', undefined],
    ],
  ],
  [
    'open beside others',
    { executableAction: 0 },
    false,
    'waiting',
    [
      ['处理动作', '待处理'],
      ['处理说明', undefined],
    ],
  ],
  [
    'open to several people',
    { executableAction: 0, parallelType: '1', paralleUserName: '张伟,李娜' },
    true,
    'open',
    [
      ['应处理人', '张伟,李娜'],
      ['处理动作', '待处理'],
    ],
    false,
  ],
  [
    'handled by several people',
    { ...handled, executableAction: 1, parallelType: 1, paralleUserName: '张伟,李娜', explain: '同意' },
    false,
    'done',
    [['应处理人', '张伟,李娜'], ...who, ['处理动作', '同意']],
    true,
  ],
]

test.each(stations)('a station of the timeline that is %s', (_, node, last, mark, rows, more) => {
  const open = vi.fn()
  // The case is spread last, so it overrides the defaults, among them the code 0 for what is still
  // waiting.
  const step = nodeStep({ nodeName: '审核', nodeId: '1', executableAction: 0, ...node }, last, open)
  expect(step).toMatchObject({ title: '审核', mark, rows })
  expect(step.action?.label).toBe(more === undefined ? undefined : '更多')
  step.action?.onTap?.()
  expect(open).toHaveBeenCalledTimes(more ? 1 : 0)
})

/**
 * The last entry is marked open even when it was handled. Only the end, code 6, is done there, or
 * stopped if the process was terminated.
 */
const entries: [
  what: string,
  entry: Partial<WorkflowLogEntry>,
  at: { last?: true; stopped?: true },
  mark: string,
  words: string,
][] = [
  ['the start', { executableAction: 5 }, {}, 'done', '流程开启'],
  ['an urging, for which the log has no word', { executableAction: 8 }, {}, 'done', '待处理'],
  ['the last one, though handled', { executableAction: '1' }, { last: true }, 'open', '同意'],
  ['the end', { executableAction: '6' }, { last: true }, 'done', '流程结束'],
  ['the end of what was terminated', { executableAction: 6 }, { last: true, stopped: true }, 'stopped', '流程结束'],
]

test.each(entries)('an entry of the log that is %s', (_, entry, { last = false, stopped = false }, mark, words) => {
  const step = logStep(
    { synopsis: '审核', executableAction: 0, ...handled, ...entry },
    { last, stopped, urge: vi.fn() },
  )
  expect(step.mark).toBe(mark)
  expect(step.rows?.slice(0, 3)).toEqual([...who, ['处理动作', words]])
  expect(step.action).toBeUndefined()
})
