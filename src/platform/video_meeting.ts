import { settings } from '../settings'
import { showAlert } from './windows/dialogs'

/** What the phone is told to start the meeting component with. */
interface StartRequest {
  packageName: string
  className: string
  action: string
  extras: { dataJson: string }
}

const returns = new Set<(code: string) => void>()

/**
 * The meeting component of the phone's shell runs beside the app. When the user leaves the meeting, it starts the
 * app again and hands back the code of the resources that it was given.
 */
export const videoMeeting = {
  start: (dataJson: string) =>
    run({
      packageName: settings.packageId,
      className: 'com.android.sdkexample.MainActivity',
      action: 'android.intent.action.MAIN',
      extras: { dataJson },
    }),
  /** Only the latest listener hears of a return, so that nothing is given back twice. */
  onReturn(listener: (code: string) => void): () => void {
    returns.add(listener)
    return () => returns.delete(listener)
  },
}

/** A browser has no such component: a box shows what it would get, and closing the box ends the meeting. */
async function run({ className, extras }: StartRequest): Promise<void> {
  const given: Record<string, unknown> = JSON.parse(extras.dataJson)?.data ?? {}
  const lines = Object.entries({ ...given, className }).map(([name, value]) => `${name}：${value}`)
  await showAlert(lines.join('\n'), '视频会议（演示）')
  if (given.zcode) [...returns].at(-1)?.(String(given.zcode))
}
