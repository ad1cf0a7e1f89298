/*
 * Types, pastes and taps in the rich editor as a user would and compares the markup that it hands
 * to its owner. openEditor mounts the editor on a screen of its own and ties it to the shared
 * `value`: input goes through onChange into `value`, and a change of `value` is drawn in the
 * editor. Since the markup follows the input with a delay, the tests wait for it with `until`
 * before they go on.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { defineComponent, ref } from 'vue'
import { RichEditor } from '../../src/core/kit/forms/rich_editor'
import { allTools } from '../../src/core/kit/forms/text_tools'
import { pressBack } from '../../src/platform/windows/back_key'
import { createWindow, topWindow } from '../../src/platform/windows/windows'
import { screens } from '../../src/screens'
import { gone, openApp, see, tap, until } from '../phone'

/**
 * Shared by all tests of the file; openEditor sets it anew before the app opens.
 */
const value = ref('')

async function openEditor(markup: string): Promise<HTMLElement> {
  value.value = markup
  await openApp()
  const change = (next: string) => {
    value.value = next
  }
  // Reads `value` inside the render function, so each change of it is drawn again, including one
  // that a test makes from outside.
  const screen = () => <RichEditor value={value.value} tools={allTools} onChange={change} />
  // The screen has to be registered before the window is created, since that finds it by its path.
  screens['test/editor'] = { load: async () => ({ default: defineComponent(() => screen) }) }
  createWindow('/test/editor').show()
  await see('加粗')
  return until(() => {
    const text = document.querySelector<HTMLElement>('.editor [contenteditable]')
    expect(text).toBeTruthy()
    return text!
  })
}

test('a stored text keeps what it holds when a word is added, but nothing that runs', async () => {
  // Each part must come back letter for letter. The last is a table cell, which cannot stand
  // alone, so it is put into a table below while the others are simply joined.
  const kept = [
    '<h2 style="text-align: center;">通知</h2>',
    '<p><strong>请</strong><span style="color: rgb(214, 29, 29);">准时</span>参加<img src="/images/logo.svg"></p>',
    '<video src="/a.mp4" controls=""></video>',
    '<p style="text-indent: 2em; line-height: 1.75;">&nbsp;&nbsp;120m<sup>2</sup>，H<sub>2</sub>O</p>',
    '<div style="text-align: center;">居中</div><div>下一行<strong><br></strong>同一行</div><div><br></div>',
    '<section style="padding: 10px;"><p>一</p><ol start="3"><li><div>二</div></li></ol></section>',
    '<p align="right"><img width="120" src="/images/logo.svg" style="width: 50%;"></p>',
    '<td width="72" style="border: 1pt solid red;"><p>周二</p></td>',
  ]
  const text = await openEditor(
    `${kept.slice(0, -1).join('')}<table><tbody><tr><td>周一</td>${kept.at(-1)}</tr></tbody></table>
     <img src="x" onerror="hacked = 1"><a href="javascript:hacked=1">链接</a><script>hacked = 1</script>
     <video src="/b.mp4" onloadstart="hacked = 1"></video><p>末尾</p>`,
  )
  await userEvent.click(text)
  // The caret goes to the very end, so the added word lands after 末尾. Until it has arrived there,
  // `value` may still be the raw text from above, scripts included, and the checks that follow
  // would mean nothing.
  await userEvent.keyboard('{Control>}{End}{/Control}补充')
  await until(() => expect(value.value).toContain('末尾补充'))
  for (const part of kept) expect(value.value).toContain(part)
  // A cell with bare text gets a paragraph around it.
  expect(value.value).toMatch(/<td[^>]*><p>周一<\/p><\/td>/)
  expect(value.value).not.toMatch(/hacked|script|onerror|onloadstart/)
  // Each of the planted scripts and handlers would set this global if it ran.
  expect('hacked' in globalThis).toBe(false)
})

test('what is pasted from a computer keeps its looks, and the tools change them', async () => {
  // Plain text, not markup: `<b` stays as written and the line break becomes a `<br>`.
  const text = await openEditor('甲<b\n乙')
  await userEvent.click(text)
  await userEvent.keyboard('{Control>}{End}{/Control}{Enter}')
  const clipboardData = new DataTransfer()
  clipboardData.setData(
    'text/html',
    `<html><head><style>p { color: red }</style></head><body><!--StartFragment-->
     <p class=MsoNormal align=center style='text-indent:24.0pt;mso-char-indent-count:2.0'><font color="blue"><span
     lang=EN-US style='font-size:12.0pt'>纪<b style='letter-spacing:2px'>要</b><o:p></o:p></span></font></p>
     <!--EndFragment--></body></html>`,
  )
  // Dispatched by hand, with the markup of a word processor as its data. It must be cancelable, so
  // that the editor can keep the browser from pasting as well.
  text.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }))
  // Blue comes from the old `font` tag, and 12.0pt is written as 12pt. The style sheet, the
  // comments and the mso property are gone, and the spacing set on `<b>` moves to a span around
  // `<strong>`.
  const look = 'color: blue; font-size: 12pt;'
  await until(() =>
    expect(value.value).toBe(
      `<p>甲&lt;b<br>乙</p><p class="MsoNormal" align="center" style="text-indent: 24pt;"><span style="${look}">纪</span>` +
        `<span style="letter-spacing: 2px; ${look}"><strong>要</strong></span></p>`,
    ),
  )
  await userEvent.keyboard('{Control>}a{/Control}')
  await tap('文字颜色')
  await tap('默认')
  await until(() => expect(value.value).not.toContain('blue'))
  await tap('清除格式')
  await until(() => expect(value.value).toBe('<p>甲&lt;b<br>乙</p><p>纪要</p>'))
})

test('tools format what is written; the source shows it and is cleaned as well', async () => {
  const text = await openEditor('')
  await userEvent.click(text)
  // Nothing is selected or written yet, so bold has to hold for the words typed next.
  await tap('加粗')
  await userEvent.keyboard('重点')
  for (const [look, tag] of [
    ['大标题', 'h1'],
    ['正文', 'p'],
    ['中标题', 'h2'],
  ]) {
    await tap('标题')
    // The text itself is called 正文, too.
    const choices = (await see('大标题')).parentElement!.querySelectorAll('button')
    ;[...choices].find(({ textContent }) => textContent === look)!.click()
    await until(() => expect(value.value).toBe(`<${tag}><strong>重点</strong></${tag}>`))
  }
  await tap('清除格式')
  // Clearing without a selection comes first, then once more over the whole text; the plain
  // paragraph is expected only after both.
  await userEvent.keyboard('{Control>}a{/Control}')
  await tap('清除格式')
  await until(() => expect(value.value).toBe('<p>重点</p>'))
  await tap('HTML源码')
  const source = document.querySelector('textarea')!
  expect(source.value).toBe('<p>重点</p>')
  await userEvent.fill(source, '<p>改过<script>hacked = 1</script><u onclick="hacked = 1">的</u></p>')
  // The script disappears with its content, while `<u>` stays and loses only its handler.
  await until(() => expect(value.value).toBe('<p>改过<u>的</u></p>'))
  await tap('HTML源码')
  await see('改过的')
  // What the screen itself adds stands in the editor at once.
  value.value += '<p>1词条</p>'
  await see('1词条')
  value.value = ''
  await gone('1词条')
})

test('tables are made and changed, and the back key leaves the full screen only', async () => {
  const text = await openEditor('')
  await userEvent.click(text)
  // The order counts: the table must exist before it is changed. Three rows of three cells lose a
  // row and gain a column, which leaves two rows of four.
  for (const tool of ['插入表格', '删除行', '加一列']) {
    await tap('表格')
    await tap(tool)
  }
  const cells = () => [...value.value.matchAll(/<tr>(.*?)<\/tr>/g)].map(([, row]) => row.match(/<td/g)?.length)
  await until(() => expect(cells()).toEqual([4, 4]))
  await tap('全屏')
  const editor = text.closest('.editor')!
  await until(() => expect(editor.getBoundingClientRect()).toMatchObject({ top: 0, height: innerHeight }))
  pressBack()
  await until(() => expect(editor.getBoundingClientRect().height).toBeLessThan(innerHeight))
  // The back key was used up by the full screen, so the window itself is still open.
  expect(topWindow()?.path).toBe('test/editor')
})
