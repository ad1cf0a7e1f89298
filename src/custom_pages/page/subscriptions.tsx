import { contains } from '../../core/client/records'
import { storedAddress } from '../../core/client/stored_files'
import type { Vek } from '../../core/client/vek'
import { submit } from '../../core/kit/forms/submission'
import { allWindows } from '../../platform/windows/windows'
import type { CustomPageParams } from './page_record'

/** A channel of articles that members subscribe to. */
export interface SubscriptionAccount {
  _id: string
  name?: string
  /** File id. */
  logo?: string
  /** "1" for an account that the user subscribes to, where a list tells it. */
  sub?: string
}

/** What the other screens are told about a changed toggle. */
interface SubscribeState {
  states: string
  ids: string
}

const subscribedText = '已订阅'
const otherText = '订阅'
export const toggleText = (subscribed: boolean) => (subscribed ? subscribedText : otherText)

/** Colours of the toggle by its text: on the tiles of a page, and everywhere else. */
export const tileColours: Record<string, string> = { [subscribedText]: '#F8F8FF', [otherText]: '#E09E96' }
export const plainColours: Record<string, string> = { [subscribedText]: '#C9C9C9', [otherText]: '#F37D51' }

interface ToggleProps {
  text: string
  colour?: string
  onTap: () => void
}

export function SubscribeToggle({ text, colour = plainColours[text], onTap }: ToggleProps) {
  return (
    <button type="button" class="grid h-11 flex-none place-items-center" onClick={onTap}>
      <span
        class="min-w-15 rounded-full border border-black/5 px-3 text-center text-sm leading-7"
        style={{ background: colour }}
      >
        {text}
      </span>
    </button>
  )
}

export const logoAddress = (logo?: string) =>
  logo ? storedAddress(logo) : `${import.meta.env.BASE_URL}images/logo.svg`

/** Subscribes or unsubscribes; the server says which of the two it was. */
export function toggleSubscription(vek: Vek, categoryId: string, done: (text: string) => void): void {
  const tell = (_: Vek, { message }: { message?: string }) => {
    if (!message) return
    vek.toast(message)
    done(toggleText(message === '订阅成功！'))
  }
  // The next tap would undo what the server has taken unheard.
  const lost = () => {
    const take = (answer: { data?: string[] } | null) => {
      if (answer?.data) done(toggleText(contains(answer.data, categoryId)))
    }
    vek.ajax('subscribe/query', {}, take, { noload: true, present: true, outlives: true })
  }
  submit(vek, 'subscribe/sub', { categoryId }, tell, { bare: 'filled', shown: true, lost })
}

export function openAccount(vek: Vek, { _id, name, logo }: SubscriptionAccount, text: string): void {
  vek.open('/dy/theme/subscribe/index', {
    functioncategoryId: _id,
    avatarimg: logoAddress(logo),
    title: name,
    issubscribes: text,
  } satisfies CustomPageParams)
}

const page = 'dy/theme/preview'

/** Keeps the toggles of the screens beneath in step with one that has changed. */
export function tellOpeners(vek: Vek, ids: string, states: string): void {
  const { opener } = vek.window
  const pages = opener?.path === page ? [] : allWindows().filter(({ path }) => path === page)
  for (const window of new Set([...pages, opener])) window?.fire('subscribeState', { states, ids })
}

export function hearSubscriptions(vek: Vek, changed: (id: string, text: string) => void): void {
  vek.window.on('subscribeState', ({ ids, states }: SubscribeState) => {
    setTimeout(() => vek.gone() || changed(ids, states), 100)
  })
}
