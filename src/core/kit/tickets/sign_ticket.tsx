import { Loading, Overlay } from 'vant'
import { shallowReactive } from 'vue'
import { onDisconnect } from '../../../platform/network'
import { showConfirm } from '../../../platform/windows/dialogs'
import { inOrder } from '../../client/in_order'
import { accepted, type DataResult } from '../../client/records'
import type { PendingRequest } from '../../client/request_client'
import type { Vek } from '../../client/vek'
import { drawCode } from '../display/qr_code'
import { type SignInKind, type SignInName, signInKinds } from './sign_in_kinds'

export interface TicketOptions {
  kind: SignInName
  /** The meeting or activity that it signs in to. */
  id: string | undefined
  title: () => string
  /** Someone has signed in. */
  onUsed?: () => void
  /** Nobody else is to sign in now, or the wait has ended without an answer. */
  onEnd?: () => void
}

const scanMe = '扫一扫上面的二维码图案，进行签到'

const hints = {
  asking: scanMe,
  waiting: scanMe,
  used: '这个二维码已经使用过',
  lost: '二维码已停用，请关闭后重新打开',
}

/**
 * An organiser's sign-in ticket as a QR code over the whole screen. The screen draws `<SignTicket />` once, outside of
 * its pages, and calls `showTicket`. One person uses a ticket; the organiser then goes on with the next.
 */
export function useSignTicket(vek: Vek, options: TicketOptions) {
  const kind: SignInKind = signInKinds[options.kind]
  const { api, hint = scanMe, unwatched, closesWhenUsed } = kind
  const state = shallowReactive({ shown: false, phase: 'asking' as keyof typeof hints, picture: '' })
  /** Whatever belongs to an earlier ticket is dropped. */
  const order = inOrder()
  let pending: PendingRequest | undefined

  function drop(): void {
    order.anew()
    pending?.abort()
    pending = undefined
  }
  function leaveTicket(): void {
    drop()
    state.shown = false
  }

  function showTicket(): void {
    drop()
    const current = order.anew()
    const lose = () => {
      if (!current() || state.phase === 'used') return
      drop()
      state.phase = 'lost'
    }

    function take(answer: DataResult<{ _id: string }> | null): void {
      const ticket = answer?.data?._id
      if (!current() || !ticket) return
      state.phase = 'waiting'
      pending = unwatched ? undefined : wait(ticket)
      drawCode(ticket).then(picture => current() && Object.assign(state, { picture }), lose)
    }

    function wait(ticket: string): PendingRequest | undefined {
      const begun = performance.now()
      let again = false
      const lost = () => {
        if (!current()) return
        // Some hosts end a line on which nothing has been said for a while: the ticket still counts.
        again = performance.now() - begun > 20_000
        if (!again) vek.alert('网络请求失败！')
      }
      const ended = () => {
        if (!again) lose()
        else if (current()) pending = wait(ticket)
      }
      // The ticket holds "&" and "=", and must arrive as it is.
      const address = `${api}qrSinId/${encodeURIComponent(ticket)}`
      return vek.ajax(address, {}, used, { nowait: true, limit: 0, lost, ended })
    }

    async function used(answer: DataResult<unknown> | null): Promise<void> {
      if (!current()) return
      pending = undefined
      if (!answer) return options.onEnd?.()
      if (!accepted(answer, { bare: true })) return
      state.phase = 'used'
      if (closesWhenUsed) state.shown = false
      options.onUsed?.()
      const next = await showConfirm(`${answer.message ?? ''}\n是否继续扫描签到！`, '确认')
      if (vek.gone()) return
      if (next) showTicket()
      else options.onEnd?.()
    }

    Object.assign(state, { shown: true, phase: 'asking', picture: '' })
    pending = vek.ajax(`${api}finSingin`, { [kind.issuedFor ?? kind.field]: options.id }, take, {
      nowait: true,
      ended: () => state.phase === 'asking' && lose(),
    })
  }

  // A wait that is held open may not notice for long that the line is dead.
  const stopListening = onDisconnect(() => {
    if (!pending) return
    drop()
    state.phase = 'lost'
    vek.alert('无网络连接！')
  })
  // Whoever waits on the page for the sign-in sees it open, the organiser too.
  const watching = setInterval(() => vek.window.refresh(), 60_000)
  vek.window.on('unload', () => {
    clearInterval(watching)
    stopListening()
    leaveTicket()
  })

  const SignTicket = () => (
    <Overlay show={state.shown} zIndex={10} lockScroll={false} class="bg-white! text-center" onClick={leaveTicket}>
      <div class="flex min-h-full flex-col items-center justify-center gap-8 px-8 py-10">
        <h2 class="text-lg font-medium wrap-anywhere">{`【${options.title()}】`}</h2>
        <div class="grid size-[175px] place-items-center" aria-busy={!state.picture && state.phase !== 'lost'}>
          {state.picture ? (
            <img
              class={['size-full transition-opacity', state.phase !== 'waiting' && 'opacity-15']}
              src={state.picture}
              alt="签到二维码"
            />
          ) : (
            state.phase !== 'lost' && <Loading vertical>加载中...</Loading>
          )}
        </div>
        <p class="text-muted" role="status">
          {hints[state.phase] === scanMe ? hint : hints[state.phase]}
        </p>
        <p class="text-sm text-faint">点一下屏幕即可关闭</p>
      </div>
    </Overlay>
  )

  return { SignTicket, showTicket, leaveTicket }
}
