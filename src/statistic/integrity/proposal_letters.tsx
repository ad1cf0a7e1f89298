/*
 * Lists the letters and lets the user share each of them in another app. A tap runs share, which
 * leaves the choice of place to offerShare. Once the other app has confirmed, the letter's id is
 * reported to the server, and the toast follows that report.
 */
import { Button } from 'vant'
import { defineComponent } from 'vue'
import type { Shared } from '../../core/client/sharing'
import { textOf } from '../../core/client/texts'
import { Icon } from '../../core/kit/display/icon'
import { submit } from '../../core/kit/forms/submission'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { IntegrityPage, offerShare, useIntegrityVek } from './integrity_page'
import type { ProposalLetter } from './integrity_record'

/** Letters that members pass on; the server counts how often. */
export default defineComponent(() => {
  const vek = useIntegrityVek()
  const letters = usePages<ProposalLetter>(vek, 'app/proposeBook/query', undefined, { once: true, nowait: false })

  function share({ _id: bookId, typeName }: ProposalLetter): void {
    // The letter's type name serves as title and as summary; the link is the same for each letter.
    const shared: Shared = { title: typeName, link: 'module/highLaw/question_add.html', summary: typeName }
    const counted = () => vek.toast('分享成功！')
    // The report sits in the callback of offerShare, so a cancelled choice or a closed page is not
    // counted. The toast belongs to submit, not to the sharing itself.
    offerShare(vek, shared, () => submit(vek, 'app/proposeBook/share', { bookId }, counted, { bare: true }))
  }
  // Ten characters keep the date of a createTime that begins with one: "2021-03-05 08:00" becomes
  // "2021-03-05".
  const row = (letter: ProposalLetter) => (
    <article key={letter._id} class="flex items-center gap-3 border-b border-line py-3 pr-3 pl-4">
      <span class="grid size-11 flex-none place-items-center rounded-lg bg-theme-soft text-theme">
        <Icon name="mail" />
      </span>
      <div class="min-w-0 flex-1">
        <h2 class="leading-snug wrap-anywhere">{letter.typeName}</h2>
        <p class="mt-0.5 text-sm text-muted">{textOf(letter.createTime).slice(0, 10)}</p>
      </div>
      <Button plain type="primary" class="flex-none px-4!" onClick={() => share(letter)}>
        分享
      </Button>
    </article>
  )
  return () => (
    <IntegrityPage title="廉政倡议书" bare>
      <PagedList pages={letters} row={row} />
    </IntegrityPage>
  )
})
