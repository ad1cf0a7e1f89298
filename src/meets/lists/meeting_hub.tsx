import { defineComponent } from 'vue'
import { recordOf } from '../../core/client/records'
import { useRoles } from '../../core/client/roles'
import { useVek } from '../../core/client/vek'
import { RowGhosts } from '../../core/kit/display/article_row'
import { Page } from '../../core/kit/page/page'
import { type Loaded, useAnswer } from '../../core/kit/page/record'
import { part, Retry } from '../../core/kit/page/retry'
import { TabPages } from '../../core/kit/page/tab_pages'
import { type MeetingParams, meetingFamilies, revisedMeetings } from '../meeting_record'
import { joinedMeetings, launchedMeetings, MeetingList, useMeetingList } from './meeting_lists'
import { MeetingTodos, useTodos } from './meeting_todos'

/** How the tenant holds the meetings of a family, by the last digits of its mode. */
const launchScreens: Record<number, [screen: string, mode: string]> = {
  1: ['meetinglaunch.html', 'huiyi'],
  2: ['recordlaunch.html', 'jilu'],
}

/** A tenant without a mode is told so; what is no record at all has not come from the server. */
const readMode = (answer: unknown) =>
  typeof answer === 'object' ? Number(recordOf<{ mode?: unknown }>(answer)?.mode) % 100 : undefined

/** The meetings of one family: those the user takes part in, what waits, and those the user has launched. */
export default defineComponent(() => {
  const vek = useVek()
  const type = vek.params<MeetingParams>().type || 1
  const roles = useRoles(vek, start, vek.unload)
  // Until the server has told what this user may do there is nothing to show.
  vek.loading()
  const todos = useTodos(vek, type)
  /** Only the to-dos and the way to launch a meeting depend on how the tenant holds them. */
  let mode: Loaded<number>
  let lists: Record<'joined' | 'launched', ReturnType<typeof useMeetingList> | undefined>

  const open = (screen: string, params: MeetingParams) => vek.open(screen, { ...params })

  function start(): void {
    lists = {
      joined: useMeetingList(vek, joinedMeetings, type),
      launched: roles.holds('Orglife') ? useMeetingList(vek, launchedMeetings, type) : undefined,
    }
    mode = useAnswer(vek, `${revisedMeetings}tenant/findTConf`, { type }, readMode, choose, {
      firm: true,
      nowait: true,
    })
  }
  function choose(mode: number): void {
    if (!launchScreens[mode]) vek.alert('当前租户会议模式配置异常，请于后端配置对应会议记录模式！')
    if (mode === 1) todos.load(roles.holds('Orglife'))
  }

  const action = (label: string, tap: () => void) => (
    <button type="button" class="h-11 px-2 text-sm" onClick={tap}>
      {label}
    </button>
  )
  const actions = () => {
    const [screen, kind] = launchScreens[mode?.value ?? 0] ?? []
    return (
      <>
        {roles.holds('zzshckqx') &&
          String(type) !== '4' &&
          action('部门统计', () => open('../bumenmeeting/generalBranch.html', { type }))}
        {roles.holds('Orglife') && screen && action('发起', () => open(screen, { type, mode: kind }))}
      </>
    )
  }

  const joined = () => (
    <MeetingList list={lists.joined!} onOpen={detailId => open('myjoinmeetingdetails.html', { detailId })} />
  )
  const launched = () => (
    <MeetingList list={lists.launched!} onOpen={detaillsId => open('meetingdetails.html', { detaillsId })} />
  )
  const waiting = () =>
    part(
      mode,
      mode => <MeetingTodos list={todos} organiser={roles.holds('Orglife')} asked={mode === 1} onOpen={open} />,
      Retry,
    ) || <RowGhosts />
  return () => (
    <Page title={meetingFamilies[Number(type)] ?? '会议'} fixed missing={!roles.known} v-slots={{ actions }}>
      {roles.known && (
        <TabPages
          pages={[
            { title: '我参与的', content: joined },
            ...(mode.value === 2 ? [] : [{ title: '我的待办', content: waiting }]),
            ...(lists.launched ? [{ title: '我发起的', content: launched }] : []),
          ]}
        />
      )}
    </Page>
  )
})
