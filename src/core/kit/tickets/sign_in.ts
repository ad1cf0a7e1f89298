import type { Vek } from '../../client/vek'
import { submit } from '../forms/submission'
import type { Question } from './scan_question'

interface SignIn {
  /** The endpoints that know a ticket, and that sign in with one. */
  check: string
  confirm: string
  /** The field that names what is signed in to, and its id; where the screen knows none, the check tells it. */
  field?: string
  id?: string
  title: string
  text?: string
  /** Nobody waits to see it on the screen beneath. */
  shown?: true
  done: () => void
}

type Ticket = { data?: { conferId?: string } } | null

/** Whether a scanned text is a ticket the server knows; then the member is asked, and signs in with it. */
export function signIn(vek: Vek, singId: string, options: SignIn, ask: (question: Question) => void): void {
  const { check, confirm, field = 'conferId', id, title, text, shown, done } = options
  const send = (endpoint: string, id: string | undefined, then: (ticket: Ticket) => void) =>
    submit<Ticket>(vek, endpoint, { [field]: id, singId }, (_, answer) => then(answer), {
      // Where the screen knows no id, the answer has to tell it.
      bare: id === undefined ? 'filled' : true,
      shown,
      failed: '签到失败，请稍后重试',
      // A ticket that was only looked at has signed nobody in.
      asks: endpoint === check,
    })

  send(check, id, ticket => {
    const agree = () => send(confirm, id ?? ticket?.data?.conferId, done)
    ask({ title, text, icon: 'person', button: '确认签到', agree })
  })
}
