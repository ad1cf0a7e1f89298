/*
 * Describes the detail screens of notices as data: which request to send, where the record lies in
 * the answer, and which blocks and buttons follow from it. `revised` and `ofModule` hold the
 * request for their two families, and every screen but `timed` spreads one of them in and adds its
 * own title, pages and buttons. The answer arrives under the key `told`, and both `record` and the
 * page builders read it from there. What a meeting shows also depends on `now`, which is handed in
 * rather than read from a clock here.
 */
import { same } from '../../core/client/records'
import { apiRoot, formBody } from '../../core/client/request_client'
import { storedLogin } from '../../core/client/session_store'
import {
  type Act,
  type Block,
  type DetailButton,
  type DetailKind,
  type DetailPage,
  to,
} from '../../core/kit/details/detail_kind'
import { detailScreen } from '../../core/kit/details/detail_screen'
import { storedAttachments } from '../../core/kit/display/attachments'
import { plainText } from '../../core/kit/display/plain_text'
import { type Submission, say, submit } from '../../core/kit/forms/submission'
import { settings } from '../../settings'
import { openMinutesFile } from './minutes_file'
import type {
  ClassicNotice,
  ClassicNoticeAnswer,
  NoticeAnswer,
  NoticeRecord,
  Recipient,
  TimedNotice,
} from './notice_record'

const revoked = ({ delMeet }: NoticeRecord) => same(delMeet, -1)

/** What all pages about a revised notice share. */
const revised = {
  param: 'noticeId',
  // The key `told` ties this to `record` below and to each `answers.told` in the screens; renaming
  // it means changing all of them.
  reads: noticeId => ({ told: ['notice/noticeDetail', { noticeId }] }),
  record: ({ told }) => told?.notice,
} satisfies Partial<DetailKind<NoticeRecord, { told: NoticeAnswer }>>

type Revised = DetailKind<NoticeRecord, { told: NoticeAnswer }>

const unit = ({ forbumname, bumenName }: NoticeRecord) => forbumname || bumenName

/**
 * The default lets this be called before there is an answer; both figures are then undefined.
 * Callers spread the block and add their own `open`.
 */
const readCounts = ({ readCount, noReadCount }: Partial<NoticeAnswer> = {}): Block => ({
  title: '阅读情况',
  counts: [
    ['已读', readCount],
    ['未读', noReadCount],
  ],
})

const ordinary: Revised = {
  ...revised,
  title: '通知公告',
  // The same id is handed on, so the meeting screen can load the notice by itself.
  arrived(notice, look) {
    // Not every list can tell what kind of notice it is.
    if (same(notice.notType, 1)) look.vek.open('/gaiban/manage/AnnouncDetail', { noticeId: look.id })
  },
  pages: (notice, { id: noticeId, answers }): DetailPage[] => [
    {
      blocks: [
        { heading: notice.title, markup: true },
        {
          facts: [
            ['flag', unit(notice)],
            ['clock', notice.updateTime],
          ],
        },
        { pictures: notice.imageUrls, previews: notice.imagePreviewUrls, group: true },
        { text: notice.content },
        { ...readCounts(answers.told), open: to('/gaiban/manage/presentP', { noticeId }) },
      ],
    },
  ],
  // A list of buttons may hold `false` for one that does not apply, so conditions can be written
  // in place.
  buttons: notice => [revoked(notice) && { text: '已撤销' }],
}

/**
 * A meeting without a start time never counts as begun, so sign-in, chat and minutes stay hidden
 * for it. The comparison is strict: with a start of 1000, a `now` of 1000 is still before it and
 * 1001 is after.
 */
const hasBegun = ({ attendtime }: NoticeRecord, now: number) => !!attendtime && now > Number(attendtime)
/**
 * Without an end time a meeting that has begun stays open for good: sign-in and chat remain, and
 * it is not marked as ended.
 */
const isOver = ({ endTime }: NoticeRecord, now: number) => !!endTime && now > Number(endTime)

/** The server's own page, where those who are at the meeting write to each other, or what they wrote. */
const chat =
  (chatRoomId: string, history: 0 | 1): Act =>
  vek => {
    const address = `${settings.serverAddress}module/weChat/chat`
    const { phone, password } = storedLogin.read()
    const fields = { _phone: phone, _password: password, qiniuRoot: settings.storageRoot, chatRoomId, history }
    vek.openWithTitle(`${address}?${formBody({ ...fields, httpRoot: apiRoot })}`, address, {}, '聊天室')
  }

/** What publisher and receivers can do, by the phone's clock. */
export function meetingButtons(
  notice: NoticeRecord,
  isdaoq: unknown,
  organises: boolean,
  now: number,
): (DetailButton | false)[] {
  const { _id, title, minType } = notice
  // For a meeting from 09:00 to 11:00 with `minType` 0, the organiser sees 上传记录, 签到二维码 and 加入聊天 at
  // 10:00. At 11:01 it is 上传记录, 已结束 and 聊天记录, since `begun` stays true once the meeting is over.
  // Before 09:00 there is no button unless the notice is revoked.
  const begun = hasBegun(notice, now)
  const over = isOver(notice, now)
  // The title is markup, so it is reduced to plain text before it travels as a parameter.
  const scan = to('/gaiban/manage/notice/erweimatool', { conferId: _id, title: plainText(title) })
  const minutes = to('/gaiban/manage/publishMessage', { noticeId: _id })
  // The organiser shows a code and the others scan it. Someone whose `isdaoq` is not 0 gets a
  // label without an act.
  const signIn: DetailButton = organises
    ? { text: '签到二维码', main: true, act: 'ticket' }
    : same(isdaoq, 0)
      ? { text: '二维码签到', main: true, act: scan }
      : { text: '已签到' }
  const held = [
    organises && begun && same(minType, 0) && { text: '上传记录', act: minutes },
    begun && !over && signIn,
    over && { text: '已结束' },
  ]
  // Revocation replaces the buttons in `held`, while the two chat buttons depend on time alone. At
  // most one of those two is there, because one needs `over` and the other its opposite.
  return [
    ...(revoked(notice) ? [{ text: '已撤销' }] : held),
    begun && !over && { text: '加入聊天', act: chat(_id, 0) },
    over && { text: '聊天记录', act: chat(_id, 1) },
  ]
}

const meeting: Revised = {
  ...revised,
  // `Number` lets the code come as a number or as text: '1' gives 组织生活. A missing `mtype` becomes
  // NaN, finds no entry and leaves the title empty.
  title: ({ mtype }) => ({ 1: '组织生活', 2: '会议通知' })[Number(mtype)] ?? '',
  pages(notice, { id: noticeId, answers: { told }, now }): DetailPage[] {
    const { imageUrls, imagePreviewUrls, minutisgeUrls, minutisgePreviewUrls, fileidUrl } = notice
    // The start of the meeting switches three things together: the figures from read to attended,
    // the screen behind them from `presentP` to `mettingP`, and whether the minutes are shown.
    const begun = hasBegun(notice, now)
    // All pictures of the page are leafed through together.
    const group = [imagePreviewUrls ?? imageUrls, minutisgePreviewUrls ?? minutisgeUrls].flatMap(list => list ?? [])
    const reached: Block = {
      title: '到会情况',
      counts: [
        ['实到', told?.reachCount],
        ['未到', told?.noreachCount],
      ],
    }
    // The line for the attachment is listed just when `fileidUrl` is there, which is what the `!`
    // in its `open` relies on.
    const minutes: Block[] = [
      { title: '会议记录', text: notice.minCont, none: '暂无' },
      { pictures: minutisgeUrls, previews: minutisgePreviewUrls, group },
      { lines: fileidUrl ? ['点击查看附件'] : [], open: vek => openMinutesFile(vek, fileidUrl!) },
    ]
    return [
      {
        blocks: [
          { heading: notice.title, markup: true },
          {
            facts: [
              ['flag', unit(notice)],
              ['organization', notice.meettyName || '普通会议'],
              ['home', notice.address],
              ['calendar', `${notice.attendtimeMinFormat ?? ''}——${notice.endTimeFormat ?? ''}`],
              ['clock', `发布于 ${notice.updateTime ?? ''}`],
            ],
          },
          { title: '会议内容', text: notice.content, none: '暂无' },
          { pictures: imageUrls, previews: imagePreviewUrls, group },
          {
            ...(begun ? reached : readCounts(told)),
            open: to(`/gaiban/manage/${begun ? 'mettingP' : 'presentP'}`, { noticeId }),
          },
          ...(begun ? minutes : []),
        ],
      },
    ]
  },
  buttons: (notice, { answers, organises, now }) => meetingButtons(notice, answers.told?.isdaoq, organises, now),
  signIn: 'notice',
}

/**
 * The number in the tab is the server's figure, not the length of `list`, because the server may
 * know how many without knowing who. A missing figure shows as 0人.
 */
const people = (
  title: string,
  count = 0,
  list: Recipient[] | undefined,
  none: string,
  screen?: string,
): DetailPage => ({
  title,
  count: `${count}人`,
  blocks: [{ people: list, screen, none }],
})

const ownPage = '/gaiban/mine/userSelf'

/** Who has read a notice; its publisher can remind the others. */
const readers: Revised = {
  ...revised,
  title: '通知人员',
  // The figures may be those from before this reading.
  arrived: (_, { answers, vek }) => same(answers.told?.refresh, 1) && vek.window.refresh(),
  pages: (_, { answers: { told } }) => [
    people('未读', told?.noReadCount, told?.noReadUsers, '都已阅读', ownPage),
    people('已读', told?.readCount, told?.readUsers, '还没有人阅读', ownPage),
  ],
  // The reminder is offered to the organiser alone, while `minType` is 0 and the unread figure is
  // not 0.
  buttons: ({ minType }, { answers, organises, id: noticeId }): (DetailButton | false)[] => [
    organises &&
      same(minType, 0) &&
      !same(answers.told?.noReadCount, 0) && {
        text: '提醒未读人员',
        main: true,
        // `reminded` and `remindingFailed` are declared further down. That works because they are
        // read when the button is tapped, long after the module has run; used directly in the
        // object they would throw.
        act: vek => submit(vek, 'noticeDetail/reAllPNotice', { noticeId }, reminded, remindingFailed),
      },
  ],
}

const remindingFailed: Submission = { failed: '通知发送失败！', voice: 'alert' }
const reminded: Act = vek => {
  vek.closeMe()
  vek.alert('通知发送成功')
}

/** Who came to a meeting. */
const attendance: Revised = {
  ...revised,
  title: '参与情况',
  pages: (_, { answers: { told } }) => [
    people('实到', told?.reachCount, told?.reachUsers, '暂无名单', ownPage),
    people('未到', told?.noreachCount, told?.noreachUsers, '暂无名单', ownPage),
  ],
}

type Classic = DetailKind<ClassicNotice, { told: ClassicNoticeAnswer }>

const ofModule = {
  param: 'detailid',
  // The screen's `detailid` goes out as `newDetailId`, yet the record that comes back is the
  // notice itself, whose `_id` is a separate field.
  reads: newDetailId => ({ told: ['newnotice/findByNewDetailId', { newDetailId }] }),
  record: ({ told }) => told?.notice,
} satisfies Partial<Classic>

const classic: Classic = {
  ...ofModule,
  title: '详情',
  pages: (notice, { id: detailid, answers: { told } }): DetailPage[] => [
    {
      blocks: [
        { heading: notice.title },
        { facts: [['clock', notice.createTimeFormat]] },
        { text: notice.content, none: '没有内容' },
        { pictures: notice.imageUrls, previews: notice.imagePreviewUrls, group: true },
        {
          title: '附件：',
          files: storedAttachments(notice.fileIds, notice.fileNames),
          registry: 'articles',
          none: '暂无上传附件。',
        },
        {
          title: '阅读情况',
          counts: [
            ['已阅', told?.readCount],
            ['未阅', told?.noReadCount],
          ],
          open: to('/dy/manage/inform/people', { detailid }),
        },
      ],
    },
  ],
}

const classicReaders: Classic = {
  ...ofModule,
  title: '通知人员',
  pages: (_, { answers: { told } }) => [
    people('未阅', told?.noReadCount, told?.noReadUsers, '没有更多数据'),
    people('已阅', told?.readCount, told?.readUsers, '没有更多数据'),
  ],
  // Takes the notice's own `_id` for the request, not the id the screen was opened with. The
  // button hangs on the list of unread people rather than on the figure, so it is absent when that
  // list is missing or empty.
  buttons: ({ _id: noticeId }, { answers }): (DetailButton | false)[] => [
    !!answers.told?.noReadUsers?.length && {
      text: '未阅人员再次通知',
      main: true,
      // Unlike the reminder in `readers`, success is only reported here and the screen is not
      // closed.
      act: vek =>
        submit(vek, 'newnotice/reAllPNotice', { noticeId }, () => say(vek, '通知成功！', 'long'), {
          failed: '通知失败，请稍后重试',
        }),
    },
  ],
}

const timed: DetailKind<TimedNotice, { told: TimedNotice }> = {
  title: '工作通知',
  param: 'timId',
  reads: timId => ({ told: ['timingNotice/findTimNotice', { timId }] }),
  // The answer is the record itself here, with no `notice` inside it as in the other two families.
  record: ({ told }) => told,
  pages: ({ content }): DetailPage[] => [{ blocks: [{ text: content, none: '没有内容' }] }],
}

/**
 * These keys are the values that the `detail` prop of the screen component accepts.
 */
export default detailScreen({ ordinary, meeting, readers, attendance, classic, classicReaders, timed })
