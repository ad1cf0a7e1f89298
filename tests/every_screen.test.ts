import { expect, test, vi } from 'vitest'
import { pressBack } from '../src/platform/back_key'
import { shownBox } from '../src/platform/dialogs'
import { createWindow } from '../src/platform/windows'
import { screens } from '../src/screens'
import { openApp, until } from './phone'

/** Parameters that screens are opened with; each screen reads its own. */
const params = { bumenId: '2003', userId: '30001', parentId: 0 }

/** Screens at the bottom, which the back key quits the app from or which it leaves alone. */
const bottom = /\/(index|main|guide|login_new|loginnew)$/

const paths = Object.keys(screens)

for (const [way, failure] of [
  ['as it should be', null],
  ['with every request failing', 'break'],
] as const) {
  test(`every screen shows itself and can be left, ${way}`, async () => {
    const demo = await openApp({ phone: '13800000003' })
    demo.fail('*', failure)
    const errors: string[] = []
    const report = vi.spyOn(globalThis, 'reportError').mockImplementation(error => errors.push(String(error)))
    const warn = vi.spyOn(console, 'warn').mockImplementation(text => errors.push(String(text)))
    const faults: Record<string, unknown> = {}
    for (const path of paths) {
      const window = createWindow(`/${path}`, { params })
      window.show()
      const element = () => document.querySelector(`[data-window="${window.serial}"]`)
      await until(() => expect(element()?.querySelector(':scope > :not(.waiting)')).toBeTruthy())
      await new Promise(resolve => setTimeout(resolve, 15))
      while (shownBox()) pressBack()
      if (errors.length) faults[path] = errors.splice(0)
      if (!bottom.test(path)) {
        // The first press may end a wait.
        pressBack()
        if (!window.closed) pressBack()
        if (!window.closed) faults[path] = 'cannot be left'
      }
      window.close()
    }
    report.mockRestore()
    warn.mockRestore()
    expect(faults).toEqual({})
  })
}
