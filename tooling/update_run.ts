import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type BrowserContext, chromium, type Page } from 'playwright'
import { build, preview } from 'vite'
import { runApart } from './apart_run'
import { findBrowser } from './find_browser'

/**
 * The built app in a real browser: messages reach it, it starts and plays without the host, a newer build of the host
 * takes its place, and so does a package on offer, but no bad one; and it works at another address than its server.
 */

const outDir = mkdtempSync(join(tmpdir(), 'update-'))
const buildApp = (version: string) =>
  build({ build: { outDir, emptyOutDir: true }, define: { __APP_VERSION__: `"${version}"` }, logLevel: 'error' })
const serve = (port: number) =>
  preview({ build: { outDir }, preview: { port, strictPort: true, host: '127.0.0.1' }, logLevel: 'error' })

await buildApp('1.0.0')
let server = await serve(0)
const address = server.resolvedUrls!.local[0]
const browser = await chromium.launch({ executablePath: findBrowser() })

/** Sends a form of the page that tries the app out. */
const tell = (form: string, fields: Record<string, string>, headers?: Record<string, string>) =>
  fetch(`${address}r/demo/${form}`, { method: 'POST', body: new URLSearchParams(fields), headers })
const offer = (kind: string) => tell('package', { kind })

/** Starts the app anew; its frame looks for a package by itself. */
async function start(context: BrowserContext): Promise<Page> {
  for (const page of context.pages()) await page.close()
  const page = await context.newPage()
  await page.goto(address)
  return page
}

async function signIn(page: Page): Promise<void> {
  await page.evaluate(async () => {
    const body = new URLSearchParams({ phone: '13800000003', password: 'demo1234', code: '8888' })
    const answer = await fetch('/r/user/login', { method: 'POST', body })
    localStorage.setItem('_currentUser', await answer.text())
    localStorage.setItem('phone/launchFlag', 'true')
    localStorage.setItem('phone/connection', 'wireless')
  })
}

async function startUpdated(context: BrowserContext): Promise<Page> {
  const page = await start(context)
  await page.getByText('升级包下载完成，是否立即重启？').waitFor()
  await Promise.all([page.waitForEvent('load'), page.getByRole('button', { name: '确认' }).click()])
  return page
}

/** Waits until the phone has kept one more version of the app than there were. */
const kept = (page: Page, before: number) =>
  page.evaluate(async before => {
    const whole = async () => {
      const names = await caches.keys()
      return Promise.all(names.map(async name => (await caches.open(name)).match('/host')))
    }
    while ((await whole()).filter(host => host).length <= before) await new Promise(resolve => setTimeout(resolve, 200))
  }, before)

/** Whether the app has come up from a package that was on offer. */
async function runsPackage(page: Page): Promise<boolean> {
  await page.locator('.tab-bar button').first().waitFor()
  return page.evaluate(() => !!document.querySelector('meta[name="app-version"]'))
}

function check(what: string, good: boolean): void {
  console.log(`${good ? 'ok  ' : 'MISS'}  ${what}`)
  if (!good) process.exitCode = 1
}

const index = () => readFileSync(join(outDir, 'index.html'), 'utf8')
const script = (page: Page) =>
  page.evaluate(() => document.querySelector<HTMLScriptElement>('script[src]')!.src.split('/').at(-1)!)

/** Taps one after the other, as slowly as a finger: a quick second tap counts for nothing. */
async function tap(page: Page, ...names: string[]): Promise<void> {
  for (const name of names) {
    await page.waitForTimeout(500)
    await page.locator(':is(button, [role=button], [role=tab]):visible').filter({ hasText: name }).last().click()
  }
}

try {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true })
  await signIn(await start(context))
  const first = await start(context)
  await first.locator('.tab-bar button').first().waitFor()
  const message = { type: '811', title: '通知', text: '请到三楼开会', way: 'notify' }
  const others: Record<string, string>[] = [{ Origin: 'https://elsewhere.example' }, { 'Sec-Fetch-Site': 'same-site' }]
  const answers = await Promise.all(others.map(headers => tell('push', message, headers)))
  check(
    'another site gives the demo server no orders',
    answers.every(({ status }) => status === 403),
  )
  await tell('push', message)
  await first.getByText(message.text).waitFor()
  check('a message reaches the phone', true)
  await tap(first, '掌上党校', '课程学习', '党章公开课', '加入学习', '课件')
  await first.getByRole('button', { name: '下载原文诵读' }).click()
  await first.getByText('已下载').waitFor()
  await kept(first, 0)

  const quitting = await start(context)
  await tap(quitting, '支部互动')
  for (const text of ['再按一次退出应用', '已退出']) {
    await quitting.keyboard.press('Escape')
    await quitting.getByText(text).waitFor()
  }
  await quitting.waitForFunction(() => history.state === null)
  check('after the app has been quit the next step back leaves the page', true)

  await runApart(browser, new URL(address).origin, mkdtempSync(join(tmpdir(), 'apart-')))
  check('the app works at another address than its server and its files', true)

  await server.close()
  await context.setOffline(true)
  const alone = await start(context)
  await tap(alone, '确认', '我的', '我的下载', '党章公开课', '原文诵读')
  await alone.getByRole('button', { name: '播放' }).click()
  await alone.getByText('00:01').waitFor()
  await alone.goto(`${address}index.html`)
  await alone.getByText('掌上党校').waitFor()
  check('without the host the app starts and plays what was downloaded', true)

  await context.setOffline(false)
  server = await serve(Number(new URL(address).port))
  await signIn(await start(context))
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

  // The next build is kept only by who starts then.
  for (const page of context.pages()) await page.close()
  // A phone that has kept nothing yet asks the host for screens that are gone.
  const bare = await browser.newContext({ viewport: { width: 375, height: 812 }, serviceWorkers: 'block' })
  await signIn(await start(bare))
  const open = await start(bare)
  await tap(open, '我的')
  await buildApp('2.0.0')
  await tap(open, '我的通知')
  await Promise.all([open.waitForEvent('load'), tap(open, '重新加载')])
  check('a screen that a newer build has renamed starts the app anew', index().includes(await script(open)))

  const before = await start(context)
  const old = await script(before)
  await kept(before, 1)
  check('a newer build of the host is kept while the old one runs', !index().includes(old))
  check('and runs from the next start on', index().includes(await script(await start(context))))
} finally {
  await browser.close()
  await server.close()
  rmSync(outDir, { recursive: true, force: true })
}
