import { libraryDownloads, notedCopy } from '../../core/client/download_store'
import { useVek } from '../../core/client/vek'
import { IconButton } from '../../core/kit/display/icon_button'
import { fileOf, mediaRegistry, type StudyItem } from './study_item'

/** Keeps a film or a recording on the phone; coloured once it lies there. */
export function KeepButton({ type, item }: { type: 1 | 2; item: StudyItem }) {
  const vek = useVek()
  const kept = !!notedCopy(libraryDownloads, item._id)
  async function keep(): Promise<void> {
    const [file, registry] = [fileOf(item), mediaRegistry(type, item)]
    if (await vek.keptCopy(file, registry)) return vek.toast('已下载过!')
    // Its detail opens without a network, too: the answer is kept under exactly this question.
    vek.ajax('study/queryStudyById', { studyId: item._id }, undefined, { noload: true, cache: true })
    vek.downloadOnce(file, registry)
  }
  return (
    <IconButton
      class={kept ? 'text-theme' : 'text-muted'}
      icon={kept ? 'downloaded' : 'download'}
      label={kept ? '已下载' : '下载'}
      onTap={keep}
    />
  )
}
