/** What a member of a classic meeting may tap, by the meeting's state and the own one. */
interface StateButton {
  text: string
  enabled: boolean
}

const late = { 2: '已签到', 3: '迟到' }

/** States that end the question whether someone signs in. Of the ended states the first stands for all. */
const settled: Record<number, Record<number, string>> = {
  1: { 2: '已签到' },
  2: late,
  3: { ...late, 4: '已请假', 5: '缺勤', 6: '缺勤', 7: '缺勤' },
}

export function signInButton(meeting: number, own: number): StateButton {
  const text = settled[Math.min(meeting, 3)]?.[own]
  return { text: text ?? '会议签到', enabled: !text && (meeting === 1 || meeting === 2) }
}

const asked: Record<number, string> = { 4: '已通过', 6: '待审核', 7: '请假驳回' }

/** Whoever has asked can always see what became of it. */
export function leaveButton(meeting: number, own: number): StateButton {
  return { text: asked[own] ?? '请假', enabled: own in asked || meeting === 0 }
}

/** What the organiser may do; a meeting recorded afterwards can always be changed. */
export function organiserRights(meeting: number, recorded: boolean) {
  return { change: recorded || meeting === 0, ticket: meeting === 1 || meeting === 2 }
}
