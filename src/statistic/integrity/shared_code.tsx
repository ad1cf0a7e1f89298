/*
 * Shows one of two web pages as a QR code with a title and a hint, and offers its link for
 * sharing. The code prop selects the entry in codes; its address is drawn as the picture, while
 * its link goes to offerShare.
 */
import { defineComponent, shallowRef } from 'vue'
import { drawCode } from '../../core/kit/display/qr_code'
import { settings } from '../../settings'
import { IntegrityPage, offerShare, useIntegrityVek } from './integrity_page'

const questionnaire = 'module/highLaw/question_add.html'

/**
 * The address goes into the QR code and the link into the share, so an entry needs both. For the
 * questionnaire the address is the server's address followed directly by the link.
 */
const codes = {
  questionnaire: {
    title: '调查问卷',
    address: settings.serverAddress + questionnaire,
    hint: '请扫描二维码进行填写',
    link: questionnaire,
  },
  pledge: {
    title: '合作企业廉政保密承诺书',
    address: settings.pledgePage,
    hint: '请扫描二维码进行阅读',
    link: 'module/highLaw/secrecyLetter_content.html',
  },
}

/** A page of the server for people without the app: they scan its code, or get its link. */
export default defineComponent((props: { code: keyof typeof codes }) => {
  const vek = useIntegrityVek()
  // The entry is read once during setup, so a later change of the prop would not change the page.
  const { title, address, hint, link } = codes[props.code]
  const picture = shallowRef<string>()
  // The picture comes later than the first rendering, and its square box keeps the place
  // meanwhile. A failed drawing is reported and leaves the box empty.
  drawCode(address, { level: 'H', size: 240 }).then(drawn => {
    picture.value = drawn
  }, reportError)
  const share = () => offerShare(vek, { title, link, summary: title }, () => vek.toast('分享成功！'))
  return () => (
    <IntegrityPage title={title} bare onShare={share}>
      <div class="flex min-h-full flex-col items-center justify-center gap-6 px-6 py-10">
        <h2 class="text-center text-lg font-medium">{title}</h2>
        <div class="aspect-square w-full max-w-[240px]">
          {picture.value && <img class="size-full" src={picture.value} alt={`${title}二维码`} />}
        </div>
        <p class="text-muted">{hint}</p>
      </div>
    </IntegrityPage>
  )
})
