import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { defineComponent, ref } from 'vue'
import { RichEditor, textTools } from '../../src/core/kit/forms/rich_editor'
import { createWindow } from '../../src/platform/windows'
import { screens } from '../../src/screens'
import { gone, openApp, see, tap } from '../phone'

const value = ref('')

async function openEditor(markup: string): Promise<HTMLElement> {
  value.value = markup
  await openApp()
  const change = (next: string) => {
    value.value = next
  }
  const screen = () => <RichEditor value={value.value} tools={['source', ...textTools]} onChange={change} />
  screens['test/editor'] = { load: async () => ({ default: defineComponent(() => screen) }) }
  createWindow('/test/editor').show()
  await see('加粗')
  return vi.waitFor(() => {
    const text = document.querySelector<HTMLElement>('.editor [contenteditable]')
    expect(text).toBeTruthy()
    return text!
  })
}

test('a stored text keeps what it holds when a word is added, but nothing that runs', async () => {
  const kept = [
    '<h2 style="text-align: center;">通知</h2>',
    '<p><strong>请</strong><span style="color: rgb(214, 29, 29);">准时</span>参加<img src="/images/logo.svg"></p>',
    '<video src="/a.mp4" controls=""></video>',
  ]
  const text = await openEditor(
    `${kept.join('')}<table><tbody><tr><td>周一</td></tr></tbody></table>
     <img src="x" onerror="hacked = 1"><a href="javascript:hacked=1">链接</a><script>hacked = 1</script>
     <video src="/b.mp4" onloadstart="hacked = 1"></video><p>末尾</p>`,
  )
  await userEvent.click(text)
  await userEvent.keyboard('{Control>}{End}{/Control}补充')
  await vi.waitFor(() => expect(value.value).toContain('末尾补充'))
  for (const part of kept) expect(value.value).toContain(part)
  expect(value.value).toMatch(/<td[^>]*><p>周一<\/p><\/td>/)
  expect(value.value).not.toMatch(/hacked|script|onerror|onloadstart/)
  expect('hacked' in globalThis).toBe(false)
})

test('tools format what is written; the source shows it and is cleaned as well', async () => {
  const text = await openEditor('')
  await userEvent.click(text)
  await tap('加粗')
  await userEvent.keyboard('重点')
  await tap('标题')
  await tap('中标题')
  await vi.waitFor(() => expect(value.value).toBe('<h2><strong>重点</strong></h2>'))
  await tap('清除格式')
  await userEvent.keyboard('{Control>}a{/Control}')
  await tap('清除格式')
  await vi.waitFor(() => expect(value.value).toBe('<p>重点</p>'))
  await tap('HTML源码')
  const source = document.querySelector('textarea')!
  expect(source.value).toBe('<p>重点</p>')
  await userEvent.fill(source, '<p>改过<script>hacked = 1</script><u onclick="hacked = 1">的</u></p>')
  await vi.waitFor(() => expect(value.value).toBe('<p>改过<u>的</u></p>'))
  await tap('HTML源码')
  await see('改过的')
  // What the screen itself adds stands in the editor at once.
  value.value += '<p>1词条</p>'
  await see('1词条')
  value.value = ''
  await gone('1词条')
})
