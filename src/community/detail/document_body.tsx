/*
 * Draws a document as an article with its file beneath, if it has an address. The ending of that
 * address decides whether a tap opens a player in place or hands the file over to be opened
 * outside.
 */
import { defineComponent, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { FileRows } from '../../core/kit/display/attachments'
import { AudioBar } from '../../core/kit/display/audio_bar'
import { IconButton } from '../../core/kit/display/icon_button'
import { MediaPlayer } from '../../core/kit/display/media_player'
import { ArticleBody } from './article_body'
import type { FullDocument } from './article_record'

/** The one file of a document: recordings and films play here, anything else opens outside. */
const DocumentFile = defineComponent((props: { document: FullDocument }) => {
  const vek = useVek()
  // One flag serves both players, since an address never counts as recording and film at once.
  const open = shallowRef(false)
  const close = () => {
    open.value = false
  }
  return () => {
    const { _id, fileId, fileidUrl = '', fileName = '附件' } = props.document
    // The ending may stand anywhere in the address, so "a.mp3?x=1" is a recording too. One with
    // both endings counts as a recording.
    const audio = /\.(mp3|MP3)/.test(fileidUrl)
    const video = !audio && /\.(mp4|MP4)/.test(fileidUrl)
    // Other sound is paused before anything opens. Without a file id the address serves as the id.
    function tap(): void {
      vek.audioPauseAll()
      if (audio || video) open.value = true
      else vek.openOnce({ id: fileId || fileidUrl, address: fileidUrl, name: fileName }, 'articles')
    }
    return (
      <>
        <FileRows names={[fileName]} onTap={tap} />
        {open.value && audio && <AudioBar title={fileName} source={fileidUrl} onClose={close} />}
        {open.value && video && (
          <div class="relative">
            <MediaPlayer kind="video2" source={fileidUrl} record={{ chapterId: _id }} />
            <IconButton class="absolute top-0 right-0 text-white" icon="close" label="关闭" onTap={close} />
          </div>
        )}
      </>
    )
  }
})

export const documentBody = (document: FullDocument) => (
  <ArticleBody title={document.name} time={document.createTime} text={document.synopsis}>
    {document.fileidUrl && <DocumentFile document={document} />}
  </ArticleBody>
)
