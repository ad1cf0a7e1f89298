import { expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { RichText } from '../../src/core/kit/display/rich_text'
import { createWindow } from '../../src/platform/windows'
import { screens } from '../../src/screens'
import { onScreen, openApp, see, tap } from '../phone'

test('markup shows cleaned, its links open inside the app, and nothing of it runs', async () => {
  const markup = `<h2>标题</h2><p>正文<script>hacked = 1</script></p>
    <img src="x" onerror="hacked = 1"><a href="javascript:hacked=1">坏链接</a>
    <form action="//evil.example"><input></form><iframe src="//evil.example"></iframe>
    <a href="https://example.org/a" target="_top">好链接</a>`
  await openApp()
  screens['test/article'] = {
    load: async () => ({ default: defineComponent(() => () => <RichText markup={markup} />) }),
  }
  createWindow('/test/article').show()
  const text = (await see('标题')).closest('.rich-text')!
  expect(text.querySelectorAll('script, form, input, iframe, [onerror], [href^=javascript]')).toHaveLength(0)
  await tap('坏链接')
  expect('hacked' in globalThis).toBe(false)
  await tap('好链接')
  await onScreen('https://example.org/a')
  const frame = await vi.waitFor(() => {
    const found = document.querySelector('iframe')
    expect(found).toBeTruthy()
    return found!
  })
  expect(frame.getAttribute('sandbox')).not.toMatch(/top-navigation/)
})

test('an address that is no page opens nothing but a word about it', async () => {
  await openApp()
  for (const address of ['javascript:alert(1)', 'file:///etc/passwd', 'data:text/html,x', '../../../nowhere']) {
    createWindow(address).show()
    await see('这个页面还在建设中')
    expect(document.querySelector('iframe')).toBeNull()
  }
})

test('plain text keeps its lines and a lone "<"', async () => {
  await openApp()
  screens['test/plain'] = {
    load: async () => ({ default: defineComponent(() => () => <RichText markup={'甲<b\n乙'} />) }),
  }
  createWindow('/test/plain').show()
  // biome-ignore lint/performance/useDomNodeTextContent: only the text as drawn tells its lines
  expect((await see('甲<b 乙')).innerText).toBe('甲<b\n乙')
})
