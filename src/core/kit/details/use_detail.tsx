/*
 * Loads the answers that a record is made of, and returns the render function of its screen. Each
 * answer lands in a shared reactive object, from which found() builds the record anew whenever it
 * is needed. The table entry then turns the record and a Look into pages of blocks and foot
 * buttons. Loading runs once during setup and again on each refresh of the window.
 */
import { Button } from 'vant'
import { shallowReactive } from 'vue'
import { useClock } from '../../client/clock'
import { inOrder } from '../../client/in_order'
import { same, saysNone } from '../../client/records'
import { useRoles } from '../../client/roles'
import type { Vek } from '../../client/vek'
import { plainText } from '../display/plain_text'
import { submit } from '../forms/submission'
import { Page } from '../page/page'
import { TabPages } from '../page/tab_pages'
import { useSignTicket } from '../tickets/sign_ticket'
import { Blocks } from './blocks'
import type { Act, DetailButton, DetailKind, Look } from './detail_kind'

/** What a screen about one record draws, by its table entry. */
export function useDetail<R extends object, A extends object>(vek: Vek, kind: DetailKind<R, A>) {
  const id = vek.params<Record<string, string>>()[kind.param] ?? ''
  // Shallow: putting in a whole answer redraws the page, changing something inside an answer does
  // not.
  const answers = shallowReactive<Partial<A>>({})
  const clock = useClock(vek)
  const found = () => kind.record(answers as Partial<A>) ?? undefined
  const roles = kind.role ? useRoles(vek) : undefined
  const organiserOf = kind.organiser ?? ((record: R) => (record as { userId?: unknown }).userId)
  const looking = (record: R): Look<A> => ({
    answers: answers as Partial<A>,
    vek,
    id,
    organises: same(organiserOf(record), vek.currentUser()?._id) || !!roles?.holds(kind.role!),
    // A getter, so that the clock is read only by a table entry that asks for now. Copying the
    // Look with a spread would read it at once and freeze the value.
    get now() {
      return clock()
    },
  })

  let arrived = !kind.arrived
  const orders: Partial<Record<keyof A, ReturnType<typeof inOrder>>> = {}
  function load(): void {
    const reads = Object.entries(kind.reads(id)) as [keyof A, readonly [string, object, 'GET'?]][]
    for (const [name, [endpoint, fields, method]] of reads) {
      orders[name] ??= inOrder()
      // Taken before the request goes out and asked again when its answer comes; an answer that no
      // longer counts is dropped.
      const counts = orders[name]()
      const take = (answer: A[typeof name] | null) => {
        if (answer === null || !counts()) return
        // Both are read before the new answer goes in, because the step back below needs the
        // earlier state. If the record is lost through the new answer, the old one returns, unless
        // saysNone holds: then the page does turn to missing.
        const [shown, before] = [found(), answers[name]]
        Object.assign(answers, { [name]: answer })
        const record = found()
        // A later reading of the wrong shape takes nothing away that is on display.
        if (shown && !record && !saysNone(answer)) Object.assign(answers, { [name]: before })
        // The flag is set before the hook runs, so later answers and refreshes do not call it
        // again.
        if (arrived || !record) return
        arrived = true
        kind.arrived?.(record, looking(record))
      }
      vek.ajax(endpoint, { ...fields }, take, { method, present: true })
    }
  }
  load()
  vek.window.on('refresh', load)

  const ticket =
    kind.signIn &&
    useSignTicket(vek, {
      kind: kind.signIn,
      id,
      // A function, so the title comes from the record present when it is asked for.
      title: () => plainText((found() as { title?: string })?.title),
      onUsed: () => vek.window.refresh(),
    })

  const act = (what: Act) => what(vek)
  function tap({ act: what }: DetailButton): void {
    if (what === 'ticket') ticket?.showTicket()
    else if (typeof what === 'function') act(what)
    else if (what) submit(vek, what.send, what.fields, () => vek.toast(what.done), { bare: true })
  }

  const foot = (record: R) => {
    // More than three buttons get a basis of two fifths: two fit in a line (80%), a third would
    // need 120%, so four stand two by two.
    const buttons = kind.buttons?.(record, looking(record)).filter(button => !!button)
    if (!buttons?.length) return
    return (
      <div class={['page-foot sticky bottom-0 flex flex-wrap gap-3', buttons.length > 3 && '*:basis-2/5!']}>
        {buttons.map(button => (
          <FootButton key={button.text} button={button} onTap={() => tap(button)} />
        ))}
      </div>
    )
  }

  return () => {
    const record = found()
    const title = typeof kind.title === 'string' ? kind.title : record ? kind.title(record) : ''
    if (!record) return <Page title={title} missing />
    // The table entry must give at least one page, since a single page is drawn directly from
    // pages[0], without tabs.
    const pages = kind.pages(record, looking(record)).map(({ title = '', count, blocks }, at) => ({
      title,
      count,
      content: () => (
        <div class="flex min-h-full flex-col">
          <div class="flex-1">
            <Blocks blocks={blocks} onAct={act} />
          </div>
          {at === 0 && foot(record)}
        </div>
      ),
    }))
    return (
      <Page title={title} fixed={pages.length > 1}>
        {pages.length > 1 ? <TabPages pages={pages} /> : pages[0].content()}
        {ticket && <ticket.SignTicket />}
      </Page>
    )
  }
}

/**
 * Without act the button is disabled; a look keeps it at full opacity, so its colours still read
 * as a status.
 */
function FootButton({ button, onTap }: { button: DetailButton; onTap: () => void }) {
  const { text, main, look, act } = button
  return (
    <Button
      block
      type={main ? 'primary' : 'default'}
      disabled={!act}
      // As wide as its text at least; those that find no room go on in another line.
      class={['min-w-max flex-1 px-2!', look && 'opacity-100!']}
      style={look && { color: look.color, background: look.background, borderColor: look.background }}
      onClick={onTap}
    >
      {text}
    </Button>
  )
}
