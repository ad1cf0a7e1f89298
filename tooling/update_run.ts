import { appendFileSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type BrowserContext, chromium, type Page } from 'playwright'
import { build, preview } from 'vite'
import { findBrowser } from './find_browser'

/** Replaces the screen package of the built app in a real browser, and sees that no bad one takes its place. */

const outDir = mkdtempSync(join(tmpdir(), 'update-'))
await build({ build: { outDir }, logLevel: 'error' })
const server = await preview({ build: { outDir }, preview: { port: 0, host: '127.0.0.1' }, logLevel: 'error' })
const address = server.resolvedUrls!.local[0]
const browser = await chromium.launch({ executablePath: findBrowser() })

async function offer(kind: string): Promise<void> {
  await fetch(`${address}r/demo/package`, { method: 'POST', body: new URLSearchParams({ kind }) })
}

/** Starts the app anew; its frame looks for a package by itself. */
async function start(context: BrowserContext): Promise<Page> {
  for (const page of context.pages()) await page.close()
  const page = await context.newPage()
  await page.goto(address)
  return page
}

async function startUpdated(context: BrowserContext): Promise<Page> {
  const page = await start(context)
  await page.getByText('升级包下载完成，是否立即重启？').waitFor()
  await Promise.all([page.waitForEvent('load'), page.getByRole('button', { name: '确认' }).click()])
  return page
}

/** Whether the app has come up from an installed package. */
async function runsPackage(page: Page): Promise<boolean> {
  await page.locator('.tab-bar button').first().waitFor()
  return page.evaluate(() => !!document.querySelector('meta[name="app-version"]'))
}

function check(what: string, good: boolean): void {
  console.log(`${good ? 'ok  ' : 'MISS'}  ${what}`)
  if (!good) process.exitCode = 1
}

try {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true })
  const first = await start(context)
  await first.evaluate(async () => {
    const body = new URLSearchParams({ phone: '13800000003', password: 'demo1234', code: '8888' })
    const answer = await fetch('/r/user/login', { method: 'POST', body })
    localStorage.setItem('_currentUser', await answer.text())
    localStorage.setItem('phone/launchFlag', 'true')
    localStorage.setItem('phone/connection', 'wireless')
  })
  await offer('forged')
  const warned = await start(context)
  await warned.getByText('更新失败(2): 升级包的签名无效').waitFor()
  check('a package that somebody else has signed is refused', !(await runsPackage(await start(context))))

  await offer('newer')
  check('after the restart the new package runs', await runsPackage(await startUpdated(context)))
  await offer('')
  check('it also runs from the next start on', await runsPackage(await start(context)))

  await offer('broken')
  const empty = await startUpdated(context)
  check('a package that does not come up', (await empty.locator('.phone').count()) === 0)
  check('gives way by itself to the one that worked', await runsPackage(empty))

  appendFileSync(join(outDir, 'index.html'), '<!-- another build -->')
  check('a renewed app takes its own place again', !(await runsPackage(await start(context))))
} finally {
  await browser.close()
  await server.close()
  rmSync(outDir, { recursive: true, force: true })
}
