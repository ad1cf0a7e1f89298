import { rmSync } from 'node:fs'
import { createServer, type OutgoingHttpHeaders, request } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Browser } from 'playwright'
import { build, preview } from 'vite'

/** What the server and the storage of an organisation allow the app that lies at another address, as the README says. */
const serverAllows = (app: string) => ({
  'Access-Control-Allow-Origin': app,
  'Access-Control-Allow-Credentials': 'true',
  'Access-Control-Allow-Headers': 'isPrivate, style',
})
const storageAllows = (app: string) => ({ 'Access-Control-Allow-Origin': app })

/** An address that passes requests on to the demo server, and allows other pages what it is told and no more. */
async function gate(to: string, folder: string, allows: () => OutgoingHttpHeaders) {
  const server = createServer((incoming, outgoing) => {
    if (incoming.method === 'OPTIONS') return outgoing.writeHead(204, allows()).end()
    // The demo server takes no orders from other pages; here the gate is who asks.
    const { origin, 'sec-fetch-site': _, ...headers } = incoming.headers
    const passed = request(`${to}${folder}${incoming.url}`, { method: incoming.method, headers }, answer => {
      outgoing.writeHead(answer.statusCode!, { ...answer.headers, ...allows() })
      answer.pipe(outgoing)
    })
    passed.on('error', () => outgoing.destroy())
    incoming.pipe(passed)
  })
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve))
  return {
    address: `http://localhost:${(server.address() as AddressInfo).port}`,
    close() {
      server.closeAllConnections()
      server.close()
    },
  }
}

/** Somebody signs in, opens a module, sends a picture and sees it, and signs in again when the session has expired. */
export async function runApart(browser: Browser, demo: string, outDir: string): Promise<void> {
  let app = ''
  const server = await gate(demo, '', () => serverAllows(app))
  const storage = await gate(demo, '/files', () => storageAllows(app))
  Object.assign(process.env, { VITE_SERVER_ADDRESS: server.address, VITE_STORAGE_ROOT: storage.address })
  await build({ build: { outDir, emptyOutDir: true }, logLevel: 'error' })
  for (const name of ['VITE_SERVER_ADDRESS', 'VITE_STORAGE_ROOT']) delete process.env[name]
  const host = await preview({ build: { outDir }, preview: { port: 0, host: '127.0.0.1' }, logLevel: 'error' })
  app = new URL(host.resolvedUrls!.local[0]).origin
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, hasTouch: true })
  try {
    const page = await context.newPage()
    await page.addInitScript(() => localStorage.setItem('phone/launchFlag', 'true'))
    await page.goto(app)
    const control = (name: string | RegExp) =>
      page.locator(':is(button, [role=button], [role=tab]):visible:not([inert] *)').filter({ hasText: name }).last()
    /** As slowly as a finger: a quick second tap counts for nothing. */
    async function tap(...names: (string | RegExp)[]): Promise<void> {
      for (const name of names) {
        await page.waitForTimeout(500)
        await control(name).click()
      }
    }
    async function signIn(): Promise<void> {
      await page.getByPlaceholder('请输入手机号').fill('13800000001')
      await page.getByPlaceholder('请输入密码').fill('demo1234')
      await page.getByPlaceholder('请输入验证码').fill('8888')
      await tap(/^登录$/)
      await control('全部服务').waitFor()
    }
    await signIn()
    await tap('全部服务', '支部园地', '书记信箱', '发布')
    await page.getByPlaceholder('标题不超过20个字').fill('走廊的灯')
    await page.getByPlaceholder('请输入内容').fill('三楼走廊的灯不亮。')
    const chooser = page.waitForEvent('filechooser')
    await tap('点击上传图片')
    await (await chooser).setFiles({ name: '1.png', mimeType: 'image/png', buffer: await page.screenshot() })
    await tap('发布', '走廊的灯')
    // The picture is as wide as the page that it was taken of.
    await page.waitForFunction(
      address =>
        [...document.images].some(({ naturalWidth }) => naturalWidth === 375) &&
        [...document.images].some(({ src, naturalWidth }) => src.startsWith(address) && naturalWidth > 0),
      storage.address,
    )
    await fetch(`${demo}/r/demo/fail`, { method: 'POST', body: new URLSearchParams({ how: 'expired' }) })
    await page.reload()
    await page.getByText('会话过期，请重新登陆!').waitFor()
    await fetch(`${demo}/r/demo/fail`, { method: 'POST' })
    await signIn()
  } finally {
    await context.close()
    await host.close()
    server.close()
    storage.close()
    rmSync(outDir, { recursive: true, force: true })
  }
}
