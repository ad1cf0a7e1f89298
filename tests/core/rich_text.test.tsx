/*
 * Draws foreign markup, plain texts and dates on screens and checks what is really visible and
 * clickable. Each test registers a screen under a test path, opens it in a window and then
 * measures elements, taps links or presses back. The markup is hostile or careless on purpose: it
 * tries to run scripts, to cover the app, to look like one of its overlays or to blow up a list.
 * One test opens addresses directly, and one also compares the result of plainText.
 */
import { expect, test } from 'vitest'
import { defineComponent } from 'vue'
import { Dated } from '../../src/core/kit/display/dated'
import { plainText } from '../../src/core/kit/display/plain_text'
import { RichText } from '../../src/core/kit/display/rich_text'
import { RichEditor } from '../../src/core/kit/forms/rich_editor'
import { ContentArticleRow } from '../../src/custom_pages/rows/content_row'
import { pressBack } from '../../src/platform/windows/back_key'
import { createWindow } from '../../src/platform/windows/windows'
import { screens } from '../../src/screens'
import { onScreen, openApp, see, tap, until } from '../phone'

test('markup shows cleaned, its links open inside the app, and nothing of it runs', async () => {
  // Every way of running code here would set `hacked`. The links come in three kinds, `a`, `area`
  // and a formula with href, because each can lead out of the app.
  const markup = `<h2 data-window="9">标题</h2><p>正文<script>hacked = 1</script></p><style>* { color: red }</style>
    <img src="x" onerror="hacked = 1"><a href="javascript:hacked=1">坏链接</a>
    <form action="//evil.example"><input></form><iframe src="//evil.example"></iframe>
    <map><area href="https://example.org/b" title="图中链接"></map><a href="https://example.org/a" target="_top">好链接</a>
    <math href="https://example.org/formula"><mi>x</mi></math>`
  await openApp()
  screens['test/article'] = {
    load: async () => ({ default: defineComponent(() => () => <RichText markup={markup} />) }),
  }
  createWindow('/test/article').show()
  const text = (await see('标题')).closest('.rich-text')!
  expect(
    text.querySelectorAll('script, style, form, input, iframe, [onerror], [href^=javascript], [data-window]'),
  ).toHaveLength(0)
  await tap('坏链接')
  expect('hacked' in globalThis).toBe(false)
  // A click made by hand can be asked afterwards whether its default was prevented. That must hold
  // for the formula too, although it is no `<a>`.
  const formula = new MouseEvent('click', { bubbles: true, cancelable: true })
  text.querySelector('mi')!.dispatchEvent(formula)
  expect(formula.defaultPrevented).toBe(true)
  await tap('好链接')
  await onScreen('https://example.org/a')
  const frame = await until(() => {
    const found = document.querySelector('iframe')
    expect(found).toBeTruthy()
    return found!
  })
  // The link asks for `_top`. Without top navigation in the sandbox, a framed page cannot replace
  // the app with itself.
  expect(frame.getAttribute('sandbox')).not.toMatch(/top-navigation/)
  pressBack()
  // Clicked directly, as an area in a map without an image has nothing visible to tap.
  text.querySelector('area')!.click()
  await onScreen('https://example.org/b')
})

test('a text neither takes over the back key nor covers the screen', async () => {
  await openApp()
  // Tries by its own style, a class and an id to pass for a layer over the whole app. The long
  // paragraph further down adds a height of nine screens.
  const style = 'position: fixed !important; display: block !important; inset: 0; pointer-events: auto; z-index: 99'
  const markup = `<b>字</b><div class="van-overlay" id="app" style="${style}">${'满'.repeat(9)}</div>`
  const realContent = `${markup}<p style="display: block; height: 900vh; pointer-events: auto">高</p>`
  const article = { _id: '1', categoryId: '1', title: '文章', realContent, createTime: '', times: 0 }
  const texts = {
    article: () => <RichText markup={markup} />,
    summary: () => <ContentArticleRow article={article} formatted />,
    editor: () => <RichEditor value={markup} tools={[]} onChange={() => {}} />,
  }
  for (const [name, text] of Object.entries(texts)) {
    screens[`test/foreign/${name}`] = { load: async () => ({ default: defineComponent(() => text) }) }
    const window = createWindow(`/test/foreign/${name}`)
    window.show()
    const screen = (await see('满'.repeat(9))).closest('.window')!
    // The window moves in from the side; before it has arrived, the point tested next could hit
    // something else.
    await until(() => expect(screen.getBoundingClientRect().x).toBe(0))
    // The point lies where the text would reach only if it broke out of its place. The name stands
    // in the comparison so that a failure tells which of the three it was.
    expect([name, document.elementFromPoint(300, 700)?.closest('.rich-text')]).toEqual([name, null])
    // One press must close the window. If the fake overlay counted as an open one, the key would
    // be spent on it.
    pressBack()
    expect([name, window.closed]).toEqual([name, true])
  }
})

test('an address that is no page opens nothing but a word about it', async () => {
  await openApp()
  for (const address of ['javascript:alert(1)', 'file:///etc/passwd', 'data:text/html,x', '../../../nowhere']) {
    createWindow(address).show()
    await see('当前版本没有这个页面')
    expect(document.querySelector('iframe')).toBeNull()
  }
})

test('markup is told from plain text, whose lines and signs stay', async () => {
  // `a<b && c>d` has both brackets and is still text, and `&copy` keeps its letters instead of
  // turning into a sign. `&lt;` is decoded either way. Style content is dropped, a number becomes
  // text, and null or an object gives an empty string.
  const said: [text: unknown, says: string][] = [
    ['讨论 a<b && c>d。', '讨论 a<b && c>d。'],
    ['若 a<b and c>d，则见 <li@example.cn>', '若 a<b and c>d，则见 <li@example.cn>'],
    ['甲<b\n乙?x=1&copy=2', '甲<b\n乙?x=1&copy=2'],
    ['年龄&lt;18', '年龄<18'],
    ['<p>年龄&lt;18</p><style>p{}</style>', '年龄<18'],
    ['甲<br>乙', '甲乙'],
    ['<p style="text-indent: 2em">没有写完的摘', '没有写完的摘'],
    [2024, '2024'],
    [null, ''],
    [{}, ''],
  ]
  expect(said.map(([text]) => plainText(text))).toEqual(said.map(([, says]) => says))

  await openApp()
  const texts = () => said.map(([text]) => <RichText markup={text} />)
  screens['test/plain'] = { load: async () => ({ default: defineComponent(() => texts) }) }
  createWindow('/test/plain').show()
  // Found with a space in place of the line break; innerText then tells whether the break is
  // drawn.
  const drawn = await see('甲<b 乙?x=1&copy=2')
  // biome-ignore lint/performance/useDomNodeTextContent: only the text as drawn tells its lines
  expect(drawn.innerText).toBe('甲<b\n乙?x=1&copy=2')
})

test('the summary of an article in a list has one size, two lines and no films', async () => {
  await openApp()
  // The heading and the 40px paragraph would each have a size of their own, and the 99 paragraphs
  // would fill far more than two lines.
  const realContent = `<h1>大</h1><p style="font-size: 40px">字</p><video src="/a.mp4" controls></video>${'<p>长</p>'.repeat(99)}`
  const article = { _id: '1', categoryId: '1', title: '文章', realContent, createTime: '2026-12-23', times: 0 }
  const row = () => <ContentArticleRow article={article} formatted />
  screens['test/summary'] = { load: async () => ({ default: defineComponent(() => row) }) }
  createWindow('/test/summary').show()
  const parts = [(await see('大')).closest('.rich-text')!, await see('大'), await see('字')]
  // A set of one means that heading, paragraph and the text around them are drawn in the same
  // size.
  expect(new Set(parts.map(part => getComputedStyle(part).fontSize)).size).toBe(1)
  // The film is still in the document but takes no part in the display.
  expect(document.querySelector('video')!.checkVisibility()).toBe(false)
  expect(parts[0].parentElement!.clientHeight).toBeLessThan(50)
  expect((await see('2026-12-23')).clientHeight).toBeLessThan(25)
})

test('no line breaks inside a date or a time', async () => {
  await openApp()
  // From 145 to 285 pixels in steps of 10, so that the line ends fall at many different places in
  // the text.
  const widths = Array.from({ length: 15 }, (_, at) => 145 + at * 10)
  const text = '会议时间：2026-12-23 05:49~2026-12-23 15:49，次日2026-12-24；始于2008-09，08:30-11:30。'
  const texts = () => widths.map(width => <p style={{ width: `${width}px` }}>{<Dated text={text} />}</p>)
  screens['test/dates'] = { load: async () => ({ default: defineComponent(() => texts) }) }
  createWindow('/test/dates').show()
  const dates = await until(() => {
    const found = [...document.querySelectorAll('[data-screen="test/dates"] p span span')]
    // Six pieces in each of 15 paragraphs make 90. A date with its time counts as one piece, which
    // makes 2008-09 the fourth.
    expect(found).toHaveLength(6 * widths.length)
    return found
  })
  // A piece broken over two lines would be higher than the others, so a single height for all of
  // them means that none has broken.
  expect(new Set(dates.map(date => date.getBoundingClientRect().height)).size).toBe(1)
  expect(dates[3].textContent).toBe('2008-09')
})
