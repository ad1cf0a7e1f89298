import { prepareScreen } from '../../../platform/windows/windows'
import type { LoginAnswer, SessionRecord, UserRecord } from '../../client/records'
import { same } from '../../client/records'
import { currentUser, isLogined } from '../../client/session_store'
import type { Vek } from '../../client/vek'

interface Way {
  /** The frame of the login's own folder, whatever edition the user has. */
  ownFrame?: boolean
  /** Runs when what was opened has been left and the login shows again. */
  back?: () => void
}

const folderOf = (user: UserRecord | null) => (same(user?.edition, 1) ? 'dy' : 'gaiban')

/** What a signed-in user sees first is fetched while the server is still being asked. */
export function prepareMain(): void {
  if (!isLogined()) return
  const folder = folderOf(currentUser())
  for (const screen of ['main', folder === 'dy' ? 'theme/preview' : 'index/index1'])
    prepareScreen(`${folder}/${screen}`)
}

/** Opens the tab frame of the signed-in user, or the activation for an account that waits for it. */
export function toMain(vek: Vek, { ownFrame, back }: Way = {}): void {
  const user = vek.currentUser()
  if (same(user?.valid, -1)) {
    vek.currentUserSet(null)
    vek.open('respwd', {}, { hide: back })
    return
  }
  vek.open(ownFrame ? 'main' : `../${folderOf(user)}/main`, {}, { hide: back }, true)
}

/** Takes the session that a login has answered; a refusal is told and changes nothing. */
export function takeSession(vek: Vek, answer: LoginAnswer | null): answer is SessionRecord {
  if (!answer) return false
  if (!answer.token?.access_token || !answer.user?._id) {
    vek.toast(answer.me ?? '登录失败，请稍后重试')
    return false
  }
  if (!vek.currentUserSet(answer as SessionRecord)) {
    vek.alert('手机存储空间不足，登录没有成功，请清理后重试')
    return false
  }
  vek.toast('登录成功!')
  return true
}
