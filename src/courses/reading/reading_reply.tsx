/*
 * Posts an answer to a comment: the page's address gives the ids, WritingPage hands the text to
 * send, and submit passes both to the server.
 */
import { defineComponent } from 'vue'
import { WritingPage } from '../../community/comments/writing_page'
import { useVek } from '../../core/client/vek'
import { submit } from '../../core/kit/forms/submission'
import { articleType } from './reading_record'

/** An answer to a comment on an article of the challenge. */
export default defineComponent(() => {
  const vek = useVek()
  vek.applyTheme()
  const [typeId, parentId] = [vek.getParam('id'), vek.getParam('parentId')]

  function send(realContent: string): void {
    // Empty text ends here, before any request is made.
    if (!realContent) return
    const fields = { type: articleType, typeId, parentId, realContent }
    // closeMe is handed over uncalled.
    submit(vek, 'wx/comment/reply', fields, vek.closeMe, { failed: '评论失败，请稍后重试' })
  }
  return () => <WritingPage hint="写评论..." send={send} />
})
