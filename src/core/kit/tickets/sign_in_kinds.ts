/** What members sign in to with an organiser's ticket. */
export interface SignInKind {
  /** The endpoints that issue tickets, wait for their use, check them and sign in. */
  api: string
  /** How the meeting or activity is named when someone signs in, and when a ticket is issued, where that differs. */
  field: 'conferId' | 'activityId'
  issuedFor?: 'noticeId'
  /** Title while the member is asked. */
  title: string
  /** What the member is told afterwards. */
  done: string
  /** What stands below the code. */
  hint?: string
  /** The code stays up without a wait for its use. */
  unwatched?: true
  /** The code goes once it has been used. */
  closesWhenUsed?: true
}

const activity = {
  field: 'activityId',
  title: '活动签到',
  done: '签到成功！',
  hint: '扫描二维码图案',
} satisfies Partial<SignInKind>

export const signInKinds = {
  classicMeeting: { api: 'app/newconference/', field: 'conferId', title: '签到', done: '签到成功' },
  meeting: { api: 'app/conference/', field: 'conferId', title: '会议签到', done: '签到成功' },
  notice: {
    api: 'notice/',
    field: 'conferId',
    issuedFor: 'noticeId',
    title: '会议签到',
    done: '签到成功！',
    closesWhenUsed: true,
  },
  classicActivity: { ...activity, api: 'app/manage/newactivity/', unwatched: true },
  activity: { ...activity, api: 'manage/activity/', closesWhenUsed: true },
} satisfies Record<string, SignInKind>

export type SignInName = keyof typeof signInKinds
