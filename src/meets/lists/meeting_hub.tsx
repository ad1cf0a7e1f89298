import { defineComponent, shallowReactive } from 'vue'
import type { DataResult } from '../../core/client/records'
import { useRoles } from '../../core/client/roles'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { Retry } from '../../core/kit/page/retry'
import { TabPages } from '../../core/kit/page/tab_pages'
import { meetingFamilies, revisedMeetings } from '../meeting_record'
import { joinedMeetings, launchedMeetings, MeetingList, useMeetingList } from './meeting_lists'
import { MeetingTodos, useTodos } from './meeting_todos'

/** How the tenant holds the meetings of a family, by the last digits of its mode. */
const launchScreens: Record<number, [screen: string, mode: string]> = {
  1: ['meetinglaunch.html', 'huiyi'],
  2: ['recordlaunch.html', 'jilu'],
}

/** The meetings of one family: those the user takes part in, what waits, and those the user has launched. */
export default defineComponent(() => {
  const vek = useVek()
  const type = vek.param('type') || 1
  const state = shallowReactive({ mode: 0, asked: false, failed: false })
  const roles = useRoles(vek, start, () => {
    if (roles.known) return
    state.failed = true
    vek.unload()
  })
  // Until the server has told what this user may do, and how meetings are held, there is nothing to show.
  vek.loading()
  const todos = useTodos(vek, type)
  let lists: Record<'joined' | 'launched', ReturnType<typeof useMeetingList> | undefined>

  const open = (screen: string, params: Record<string, unknown>) => vek.open(screen, params)

  function start(): void {
    const organiser = roles.holds('Orglife')
    lists = {
      joined: useMeetingList(vek, joinedMeetings, type),
      launched: organiser ? useMeetingList(vek, launchedMeetings, type) : undefined,
    }
    let answered = false
    const choose = (answer: DataResult<{ mode?: unknown }> | null) => {
      if (!answer) return
      answered = true
      state.mode = Number(answer.data?.mode) % 100
      if (!launchScreens[state.mode]) vek.alert('当前租户会议模式配置异常，请于后端配置对应会议记录模式！')
      if (state.mode === 1) todos.load(organiser)
    }
    const ended = () => Object.assign(state, { asked: true, failed: !answered })
    vek.ajax(`${revisedMeetings}tenant/findTConf`, { type }, choose, { ended })
  }

  const action = (label: string, tap: () => void) => (
    <button type="button" class="h-11 px-2 text-sm" onClick={tap}>
      {label}
    </button>
  )
  const actions = () => {
    const [screen, mode] = launchScreens[state.mode] ?? []
    return (
      <>
        {roles.holds('zzshckqx') &&
          String(type) !== '4' &&
          action('部门统计', () => open('../bumenmeeting/generalBranch.html', { type }))}
        {roles.holds('Orglife') && screen && action('发起', () => open(screen, { type, mode }))}
      </>
    )
  }

  const joined = () => (
    <MeetingList list={lists.joined!} onOpen={detailId => open('myjoinmeetingdetails.html', { detailId })} />
  )
  const launched = () => (
    <MeetingList list={lists.launched!} onOpen={detaillsId => open('meetingdetails.html', { detaillsId })} />
  )
  const retry = () => <Retry onTap={() => vek.window.run('refresh')} />
  const waiting = () =>
    state.failed ? retry() : <MeetingTodos list={todos} organiser={roles.holds('Orglife')} onOpen={open} />
  return () => (
    <Page title={meetingFamilies[Number(type)] ?? '会议'} fixed v-slots={{ actions }}>
      {state.failed && !state.asked && retry()}
      {state.asked && (
        <TabPages
          pages={[
            { title: '我参与的', content: joined },
            ...(state.mode === 2 ? [] : [{ title: '我的待办', content: waiting }]),
            ...(lists.launched ? [{ title: '我发起的', content: launched }] : []),
          ]}
        />
      )}
    </Page>
  )
})
