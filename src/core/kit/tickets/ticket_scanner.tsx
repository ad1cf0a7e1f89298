import { defineComponent, shallowRef } from 'vue'
import { useVek } from '../../client/vek'
import { Page } from '../page/page'
import { type Question, ScanQuestion } from './scan_question'
import { Scanner } from './scanner'
import { signIn } from './sign_in'
import { type SignInName, signInKinds } from './sign_in_kinds'

/** What the scanner is opened with: the meeting or whatever else is signed in to. */
export interface TicketParams {
  conferId?: string
  title?: string
}

/** Reads an organiser's ticket and, once the member agrees, signs in to what the opener shows. */
export default defineComponent(({ kind }: { kind: SignInName }) => {
  const vek = useVek()
  const { api, field, title, done: said } = signInKinds[kind]
  const question = shallowRef<Question>()
  const { conferId: id, title: text } = vek.params<TicketParams>()

  function done(): void {
    vek.toast(said)
    vek.closeMe()
  }
  function read(code: { text: string }): void {
    const endpoints = { check: `${api}sinQrv`, confirm: `${api}sinConfer` }
    const ask = (asked: Question) => {
      question.value = asked
    }
    // A code may be broken into lines.
    signIn(vek, code.text.replace(/[\r\n]/g, ''), { ...endpoints, field, id, title, text, done }, ask)
  }
  return () => (
    <Page title={question.value?.title ?? '二维码扫描'} fixed>
      {question.value ? <ScanQuestion question={question.value} /> : <Scanner hint={text} onCode={read} />}
    </Page>
  )
})
