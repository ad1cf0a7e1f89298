import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { type Browser, chromium, type Page } from 'playwright'
import { build, preview } from 'vite'
import { findBrowser } from './find_browser'

/** Measures the built app in headless Chromium. Ratios are taken in one run, since machines differ. */

const outDir = mkdtempSync(join(tmpdir(), 'bench-'))
const median = (list: number[]) => [...list].sort((a, b) => a - b)[Math.floor(list.length / 2)]

/**
 * How many times as long the first takes as the second. They take turns, so that a busy moment of the machine meets
 * both.
 */
async function ratio(turns: number, long: () => Promise<number>, short: () => Promise<number>): Promise<number> {
  const times: [long: number[], short: number[]] = [[], []]
  for (let turn = 0; turn < turns; turn++) {
    times[0].push(await long())
    times[1].push(await short())
  }
  return median(times[0]) / median(times[1])
}

async function serve(crowd: number): Promise<{ address: string; close: () => Promise<void> }> {
  process.env.DEMO_CROWD = String(crowd)
  const server = await preview({ build: { outDir }, preview: { port: 0, host: '127.0.0.1' }, logLevel: 'error' })
  return { address: server.resolvedUrls!.local[0], close: () => server.close() }
}

async function phone(browser: Browser): Promise<Page> {
  const context = await browser.newContext({
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
    // Whether the phone has kept the app already would differ from one measurement to the next.
    serviceWorkers: 'block',
  })
  return context.newPage()
}

async function openBench(page: Page, address: string): Promise<void> {
  await page.goto(`${address}tooling/bench/`)
  await page.evaluate(() => window.standsAfter)
}

async function signIn(page: Page, address: string, phone: string): Promise<void> {
  await page.goto(address)
  await page.evaluate(async phone => {
    const body = new URLSearchParams({ phone, password: 'demo1234', code: '8888' })
    const answer = await fetch('/r/user/login', { method: 'POST', body })
    localStorage.setItem('_currentUser', await answer.text())
    localStorage.setItem('phone/launchFlag', 'true')
  }, phone)
}

/** A phone on which an officer is signed in, with the bench page open. */
async function officer(browser: Browser, address: string): Promise<Page> {
  const page = await phone(browser)
  await signIn(page, address, '13800000001')
  await openBench(page, address)
  return page
}

/**
 * Who starts on which screen, and how many times the login's time it may take: the classic home asks the server what it
 * is made of before it asks for rows.
 */
const homes: [edition: string, user: string, rows: string, limit: number][] = [
  // Those below its tabs come first, and nobody sees them yet.
  ['revised', '13800000003', '[data-screen="gaiban/index/index1"] .van-tabs', 3.5],
  ['classic', '13800000001', '[data-screen="dy/theme/preview"]', 5],
]

/** How many times as long a cheap phone takes to the first rows of a signed-in user as to the bare login. */
async function starting(browser: Browser, address: string, user: string, rows: string): Promise<number> {
  const [login, main] = [await phone(browser), await phone(browser)]
  await login.addInitScript(() => localStorage.setItem('phone/launchFlag', 'true'))
  await signIn(main, address, user)
  const start = (page: Page, sign: string) => async () => {
    // What an earlier start still asks for would count, too.
    await page.goto('about:blank')
    const begun = performance.now()
    await page.goto(address, { waitUntil: 'commit' })
    // A locator looks only twice a second once it has looked a few times.
    await page.waitForFunction(sign => document.querySelector(sign)?.checkVisibility(), sign)
    return performance.now() - begun
  }
  for (const page of [login, main]) {
    const debug = await page.context().newCDPSession(page)
    await debug.send('Emulation.setCPUThrottlingRate', { rate: 4 })
    const line = { offline: false, latency: 150, downloadThroughput: -1, uploadThroughput: -1 }
    await debug.send('Network.emulateNetworkConditions', line)
  }
  const toRows = start(main, `${rows} button .line-clamp-2`)
  const toLogin = start(login, '[placeholder="请输入手机号"]')
  // The first starts fill the browser's cache.
  await Promise.all([toRows(), toLogin()])
  return ratio(9, toRows, toLogin)
}

/** How much faster a screen opens as a window than as a document. */
async function opening(browser: Browser, address: string): Promise<number> {
  const [alone, app] = [await officer(browser, address), await officer(browser, address)]
  const screen = '/dy/mine/settings'
  const asDocument = async () => {
    await alone.goto(`${address}tooling/bench/?screen=${screen}`)
    return alone.evaluate(() => window.standsAfter)
  }
  const asWindow = async () => {
    const times = await app.evaluate(async path => {
      const times: number[] = []
      for (let at = 0; at < 5; at++) {
        const { time, close } = await window.openScreen(path)
        close()
        times.push(time)
      }
      return times
    }, screen)
    return median(times)
  }
  return ratio(15, asDocument, asWindow)
}

/** Memory after 200 windows were opened and closed, as a share of that before. */
async function memory(browser: Browser, address: string): Promise<number> {
  const page = await officer(browser, address)
  const debug = await page.context().newCDPSession(page)
  const round = async (count: number) => {
    await page.evaluate(async count => {
      for (let at = 0; at < count; at++) {
        const { close } = await window.openScreen(['/dy/mine/settings', '/dy/index/me', '/dy/forget'][at % 3])
        close()
      }
      await new Promise(resolve => setTimeout(resolve, 1500))
    }, count)
    await debug.send('HeapProfiler.collectGarbage')
    return (await debug.send('Runtime.getHeapUsage')).usedSize
  }
  // The browser keeps what it compiles of the screens; that is over before the first reading.
  await round(200)
  const before = await round(20)
  return (await round(200)) / before
}

/** KB that travel until the login stands, compressed, pictures left aside. */
async function transferred(browser: Browser, address: string): Promise<number> {
  const page = await phone(browser)
  const sizes: Promise<number>[] = []
  page.on('response', response => {
    if (response.request().resourceType() === 'image') return
    sizes.push(response.body().then(body => gzipSync(body).length))
  })
  await page.addInitScript(() => localStorage.setItem('phone/launchFlag', 'true'))
  await page.goto(address)
  await page.getByPlaceholder('请输入手机号').waitFor()
  await page.waitForLoadState('networkidle')
  return (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0) / 1024
}

/** How long the people of the first branch take to show in the address book, in ms. */
async function people(page: Page, address: string): Promise<number> {
  await openBench(page, address)
  await page.evaluate(() => window.openScreen('/dy/mine/personList'))
  // The frame beneath may name the branch as well.
  const list = page.locator('[data-screen="dy/mine/personList"]')
  await list.getByText('办公室党支部').first().waitFor()
  return list.evaluate(async list => {
    const head = [...list.querySelectorAll<HTMLElement>('button')].find(it => it.textContent?.includes('办公室党支部'))
    const rows = () => list.querySelectorAll('img').length
    const before = rows()
    const start = performance.now()
    head?.click()
    while (rows() <= before) await new Promise(resolve => setTimeout(resolve))
    return performance.now() - start
  })
}

/** How long the dues of the first branch's members take to show, the answer's transfer aside, in ms. */
function dues(page: Page): Promise<number> {
  return page.evaluate(async () => {
    let close = () => {}
    const time = await window.timeWork(async () => {
      const opened = await window.openScreen('/dy/manage/membership/partyPayBumen', { bumenId: '2003' })
      close = opened.close
      while (!document.querySelector('.paged-list .van-cell')) await new Promise(resolve => setTimeout(resolve))
      await new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve)))
    })
    close()
    await new Promise(resolve => setTimeout(resolve, 300))
    return time
  })
}

/** How long a people picker takes to open, the answer's transfer aside, and to choose everybody, in ms. */
function picker(page: Page): Promise<{ opened: number; allChosen: number }> {
  return page.evaluate(async () => {
    const painted = () => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve)))
    let close = () => {}
    const opened = await window.timeWork(async () => {
      const picker = await window.openScreen('/dy/theme/meets/joinpeople', { peoplesectionid: '2003' })
      close = picker.close
      while (!document.querySelector('.tick')) await new Promise(resolve => setTimeout(resolve))
    })
    await painted()
    const button = (text: string) => [...document.querySelectorAll('button')].find(it => it.textContent === text)
    const tapped = performance.now()
    button('全选')!.click()
    await painted()
    if (!button('取消全选')) throw new Error('not everybody has been chosen')
    const allChosen = performance.now() - tapped
    close()
    await new Promise(resolve => setTimeout(resolve, 300))
    return { opened, allChosen }
  })
}

try {
  // The page for measuring is built by itself, and comes to those of the app.
  const input = ['tooling/bench/index.html']
  await build({ build: { outDir }, logLevel: 'error' })
  await build({ build: { outDir, emptyOutDir: false, rolldownOptions: { input } }, logLevel: 'error' })
  const browser = await chromium.launch({ executablePath: findBrowser() })
  // With this crowd the first branch has 5,000 people; without it, 50.
  const [crowded, server] = [await serve(5000), await serve(35)]
  const [many, few] = [await officer(browser, crowded.address), await officer(browser, server.address)]
  const rows: [what: string, measured: number, unit: string, good: boolean][] = []

  const faster = await opening(browser, server.address)
  rows.push(['opening a screen, against a document of its own', faster, 'times faster (at least 20)', faster >= 20])
  const longer = await ratio(
    9,
    () => people(many, crowded.address),
    () => people(few, server.address),
  )
  rows.push(['a list of 5,000 people, against one of 50', longer, 'times the time (at most 2)', longer <= 2])
  const choosing: number[] = []
  const pickMany = async () => {
    const { opened, allChosen } = await picker(many)
    choosing.push(allChosen)
    return opened
  }
  const slower = await ratio(15, pickMany, async () => (await picker(few)).opened)
  rows.push(['a picker of 5,000 people, opened, against one of 50', slower, 'times the time (at most 2)', slower <= 2])
  const owing = await ratio(
    15,
    () => dues(many),
    () => dues(few),
  )
  rows.push(['the dues of 5,000 people, against those of 50', owing, 'times the time (at most 2)', owing <= 2])
  const allChosen = median(choosing)
  rows.push(['select-all of 5,000', allChosen, 'ms (at most 50)', allChosen <= 50])
  const grown = await memory(browser, server.address)
  rows.push(['memory after 200 windows, against before', grown, 'times (at most 1.1)', grown <= 1.1])
  for (const [edition, user, home, limit] of homes) {
    const slow = await starting(browser, server.address, user, home)
    const what = `start of a signed-in cheap phone (${edition}), against the login`
    rows.push([what, slow, `times (at most ${limit})`, slow <= limit])
  }
  const size = await transferred(browser, server.address)
  rows.push(['transferred until the login stands', size, 'KB (at most 150)', size <= 150])
  for (const [what, measured, unit, good] of rows) {
    console.log(`${good ? 'ok  ' : 'MISS'}  ${what.padEnd(64)} ${measured.toFixed(2)} ${unit}`)
  }
  await browser.close()
  await crowded.close()
  await server.close()
  process.exitCode = rows.every(row => row[3]) ? 0 : 1
} finally {
  rmSync(outDir, { recursive: true, force: true })
}
