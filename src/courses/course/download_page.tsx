import { Button } from 'vant'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { files, openFile } from '../../platform/files'
import { isOutside } from '../../platform/windows/windows'

interface DownloadParams {
  /** The address of the file. */
  urls: string
}

/** Fetches one file for the user, who finds it among the phone's downloads. */
export default function DownloadPage() {
  const vek = useVek()
  const { urls = '' } = vek.params<DownloadParams>()
  async function keep(path: string): Promise<void> {
    const name = decodeURIComponent(new URL(urls).pathname.split('/').at(-1)!)
    // Of this type nothing is shown, so the browser saves it.
    await openFile(path, { type: 'application/octet-stream', name: name || undefined })
    await files.remove(path)
  }
  return (
    <Page title="下载">
      <div class="px-4 py-10">
        <Button type="primary" block disabled={!isOutside(urls)} onClick={() => vek.download(urls, keep, 'steps')}>
          下载
        </Button>
      </div>
    </Page>
  )
}
