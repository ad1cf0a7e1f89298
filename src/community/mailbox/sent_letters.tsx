/*
 * Lists letters in pages and opens the tapped one by its id. Users whose isrec is not 1 also get a
 * button for writing a new letter.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { FloatButtons } from '../../core/kit/page/float_buttons'
import { Page } from '../../core/kit/page/page'
import type { LetterRecord } from './letter_record'
import { LetterRow, letterStates } from './letter_row'

/** The letters that someone has written; a secretary, who writes none, finds those to answer. */
export default defineComponent(() => {
  const vek = useVek()
  const letters = usePages<LetterRecord>(vek, 'manage/mailbox/query', undefined, { noload: true })
  // Worked out once at setup, so a change of user while the page is open does not bring the button
  // or take it away.
  const writes = !same(vek.currentUser()?.isrec, 1)
  // The tint goes by position: of 0, 1, 2 and 3, the rows 1 and 3 are tinted. A state that the
  // table does not know gives undefined, and the row then has no badge.
  const row = (letter: LetterRecord, at: number) => (
    <LetterRow
      key={letter._id}
      letter={letter}
      state={letterStates[letter.state]}
      tinted={at % 2 === 1}
      onTap={() => vek.open('mailboxDetail.html', { mailboxId: letter._id })}
    />
  )
  return () => (
    <Page title="书记信箱" ground>
      <PagedList pages={letters} row={row} />
      {writes && <FloatButtons buttons={[{ label: '写信', onTap: () => vek.open('mailboxNew.html') }]} />}
    </Page>
  )
})
