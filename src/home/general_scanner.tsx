import { defineComponent, shallowRef } from 'vue'
import { useVek } from '../core/client/vek'
import { Page } from '../core/kit/page/page'
import { type Question, ScanQuestion } from '../core/kit/tickets/scan_question'
import { Scanner } from '../core/kit/tickets/scanner'
import type { ScannedCode } from '../platform/scanner'
import { getUrlPre, scannedTexts } from './scanned_texts'

/** Reads one code and does what its text asks for; what it does not know is shown. */
export default defineComponent((props: { texts: keyof typeof scannedTexts; pausable?: boolean }) => {
  const texts = scannedTexts[props.texts]
  const vek = useVek()
  const question = shallowRef<Question>()
  // An evaluation that was opened from here closes the scanner when it is left.
  vek.window.offer({ backMe: vek.closeMe })

  function read({ text, format }: ScannedCode): void {
    const line = text.replace(/[\r\n]/g, '')
    const act = format === 'qr_code' && texts[Number(getUrlPre(line, 'type'))]
    if (act) act(vek, line, asked => (question.value = asked))
    else vek.alert(line)
  }

  return () => (
    <Page title={question.value?.title ?? '二维码扫描'} fixed>
      {question.value ? (
        <ScanQuestion question={question.value} />
      ) : (
        <Scanner pausable={props.pausable} onCode={read} />
      )}
    </Page>
  )
})
