import { expect, test } from 'vitest'
import { defineComponent } from 'vue'
import { renewMember } from '../../src/core/client/own_branch'
import { currentUser } from '../../src/core/client/session_store'
import { useVek, type Vek } from '../../src/core/client/vek'
import { formScreen } from '../../src/core/kit/forms/form_screen'
import { form } from '../../src/core/kit/forms/record_form'
import { finish, submit } from '../../src/core/kit/forms/submission'
import { PagedList } from '../../src/core/kit/lists/paged_list'
import { usePages } from '../../src/core/kit/lists/pages'
import { Page } from '../../src/core/kit/page/page'
import { useTransport } from '../../src/platform/http'
import { pressBack } from '../../src/platform/windows/back_key'
import { shownBox } from '../../src/platform/windows/dialogs'
import { screens } from '../../src/screens'
import { answered, enter, find, gone, openApp, openScreen, pause, see, settled, tap, until } from '../phone'

type Answer = unknown | Promise<unknown>

/** Endpoints answer what they are told to, and otherwise that all is well; what was sent is listed. */
function serve(answers: Record<string, () => Answer>): string[] {
  const sent: string[] = []
  useTransport(async request => {
    const endpoint = new URL(request.url).pathname.slice('/r/'.length)
    sent.push(endpoint)
    const answer = await answers[endpoint]?.()
    return answer instanceof Response ? answer : Response.json(answer ?? { success: true })
  })
  return sent
}

/** An answer that comes when it is let go. */
function late<T>(): [answer: Promise<T>, release: (value: T) => void] {
  let release!: (value: T) => void
  const answer = new Promise<T>(resolve => {
    release = resolve
  })
  return [answer, release]
}

/** Letters, each of which can be approved; `once` loads them only at the start. */
function letters(once = false) {
  let vek!: Vek
  const path = `test/letters${++lists}`
  screens[path] = {
    load: async () => ({
      default: defineComponent(() => {
        vek = useVek()
        vek.window.loadsOnce = once
        const pages = usePages<{ _id: string; name: string }>(vek, 'letters')
        const approve = (id: string) => submit(vek, 'approve', { id }, () => {})
        return () => (
          <Page title="信件">
            <PagedList
              pages={pages}
              row={({ _id, name }) => (
                <button key={_id} type="button" class="block h-12" onClick={() => approve(_id)}>
                  {name}
                </button>
              )}
            />
          </Page>
        )
      }),
    }),
  }
  openScreen(path)
  return () => vek
}
let lists = 0

const lost = '没有收到回复，刚才的操作可能已经成功，请确认后再重试'
const letter = (name: string) => [{ _id: '1', name }]

test('after a change the next one waits for the present state, and a state that does not come is told', async () => {
  await openApp()
  let state: Answer = letter('待审批')
  let taken: Answer
  const sent = serve({ letters: () => state, approve: () => taken })
  letters()
  const row = await see('待审批')
  const [present, release] = late<Answer>()
  state = present
  row.click()
  await until(() => expect(sent).toEqual(['letters', 'approve', 'letters']))
  row.click()
  await settled()
  expect(sent).toHaveLength(3)
  release(letter('已审批'))
  await see('已审批')
  state = new Response('', { status: 500 })
  await tap('已审批')
  // Whoever reads that something failed would do it again.
  await see('没有收到回复，刚才的操作可能已经成功，请确认后再重试')
  expect(sent.slice(3)).toEqual(['approve', 'letters'])
  await tap('确认')
  // One word about a line that is broken is enough.
  taken = state = Response.error()
  await tap('已审批')
  await see(lost)
  await answered()
  await tap('确认')
  await pause(350)
  expect(shownBox()).toBeNull()
})

test('a change and what comes of it are one wait', async () => {
  await openApp()
  let state: Answer = letter('待审批')
  const [taken, take] = late<Answer>()
  const sent = serve({ letters: () => state, approve: () => taken })
  letters()
  await tap('待审批')
  const wait = await see('加载中...')
  const [present, release] = late<Answer>()
  state = present
  take({ success: true })
  await until(() => expect(sent).toEqual(['letters', 'approve', 'letters']))
  await settled()
  expect(await see('加载中...')).toBe(wait)
  release(letter('已审批'))
  await gone('加载中...')
})

test('beneath a form that has closed nobody waits for what has come of it at once', async () => {
  await openApp()
  let state: Answer = letter('第一封')
  const sent = serve({ letters: () => state })
  letters()
  await see('第一封')
  let form!: Vek
  screens['test/writing'] = {
    load: async () => ({
      default: defineComponent(() => {
        form = useVek()
        return () => <Page title="写信">正文</Page>
      }),
    }),
  }
  openScreen('test/writing')
  await see('正文')
  const [present, arrive] = late<Answer>()
  state = present
  submit(form, 'publish', {}, finish())
  await until(() => expect(sent.slice(-2)).toEqual(['publish', 'letters']))
  await tap('第一封')
  await until(() => expect(sent).toContain('approve'))
  arrive(letter('第二封'))
  await see('第二封')
})

test('a list that loads once does so again after a change from any screen, also when its answer was lost', async () => {
  await openApp()
  let state = letter('第一封')
  let taken: Answer
  const sent = serve({ letters: () => state, publish: () => taken })
  letters(true)
  await see('第一封')
  sent.splice(0)
  let vek!: Vek
  screens['test/letter'] = {
    load: async () => ({
      default: defineComponent(() => {
        vek = useVek()
        return () => <Page title="写信">正文</Page>
      }),
    }),
  }
  for (const [answer, name, words] of [
    [undefined, '第二封'],
    [new Response('', { status: 504 }), '第三封', lost],
    [Response.error(), '第四封', lost],
  ] as const) {
    openScreen('test/letter')
    await see('正文')
    pressBack()
    await answered()
    expect(sent.splice(0)).not.toContain('letters')
    openScreen('test/letter')
    await see('正文')
    taken = answer
    state = letter(name)
    submit(vek, 'publish', {}, () => {})
    await answered()
    if (words) {
      await see(words)
      await tap('确认')
    }
    pressBack()
    await see(name)
    sent.splice(0)
  }
})

test('what somebody says goes out while the words before it are still loading, and nobody waits for them', async () => {
  await openApp()
  let state: Answer = letter('第一句')
  const sent = serve({ letters: () => state })
  const vek = letters()
  await see('第一句')
  const [present, release] = late<Answer>()
  state = present
  for (const count of [1, 2]) {
    submit(vek(), 'say', {}, () => {}, { shown: true })
    await until(() => expect(sent.filter(endpoint => endpoint === 'say')).toHaveLength(count))
    await until(() => expect(sent.filter(endpoint => endpoint === 'letters')).toHaveLength(count + 1))
    expect(vek().window.state.waiting).toBeNull()
  }
  release(letter('第二句'))
  await see('第二句')
})

test('a list beneath a choice that closes with its form tells when what was saved does not come', async () => {
  await openApp()
  let state: Answer = letter('第一封')
  serve({ letters: () => state })
  letters()
  await see('第一封')
  const opened: Vek[] = []
  screens['test/step'] = {
    load: async () => ({
      default: defineComponent(() => {
        const vek = useVek()
        opened.push(vek)
        vek.window.on('sent', vek.closeMe)
        return () => <Page title="写信">正文</Page>
      }),
    }),
  }
  for (const count of [1, 2]) {
    openScreen('test/step')
    await until(() => expect(opened).toHaveLength(count))
  }
  state = new Response('', { status: 500 })
  submit(opened[1], 'publish', {}, finish(undefined, { fires: 'sent' }))
  await see(lost)
})

test('an answer that a change has overtaken is asked for again', async () => {
  await openApp({ phone: '13800000003' })
  const [old, release] = late<Answer>()
  const [before, releaseMember] = late<Answer>()
  let state: Answer = old
  let member: Answer = before
  const sent = serve({ letters: () => state, 'user/mine': () => member })
  const vek = letters()
  await until(() => expect(sent).toEqual(['letters']))
  renewMember(vek())
  submit(vek(), 'publish', {}, () => {}, { beside: true })
  await until(() => expect(sent).toContain('publish'))
  state = letter('新的')
  await settled()
  release(letter('旧的'))
  await see('新的')
  await answered()
  expect(find('旧的')).toBeUndefined()
  member = { _id: '1', name: '新名' }
  releaseMember({ _id: '1', name: '旧名' })
  await until(() => expect(currentUser()?.name).toBe('新名'))
})

test('a record that comes late fills in only what nobody has filled in, and leaves together what belongs together', async () => {
  await openApp()
  const [known, release] = late<Answer>()
  const sent: object[] = []
  useTransport(async request => {
    if (request.url.endsWith('/known')) return Response.json(await known)
    sent.push(Object.fromEntries(new URLSearchParams(await request.text())))
    return Response.json({ success: true })
  })
  screens['test/applying'] = {
    load: async () => ({
      default: formScreen({
        applying: () =>
          form({
            title: '申请',
            loads: [{ endpoint: 'known', optional: true, take: record => record }],
            start: { province: '广东', city: '广州' },
            rows: [
              [
                { kind: 'text', field: 'name', label: '姓名', hint: '请填写姓名' },
                { kind: 'text', field: 'address', label: '住址', hint: '请填写住址' },
                { kind: 'text', field: 'city', label: '城市', hint: '请填写城市', faults: ['province'] },
              ],
            ],
            actions: [{ text: '提交', save: 'save', done: () => {} }],
          }),
      }),
    }),
    options: { form: 'applying' },
  }
  openScreen('test/applying')
  await enter('请填写姓名', '林小雪')
  await enter('请填写城市', '深圳')
  release({ name: '林雪', address: '幸福路1号', province: '湖南', city: '长沙' })
  await until(() =>
    expect(document.querySelector<HTMLInputElement>('[placeholder=请填写住址]')?.value).toBe('幸福路1号'),
  )
  await tap('提交')
  await until(() =>
    expect(sent).toMatchObject([{ name: '林小雪', address: '幸福路1号', province: '广东', city: '深圳' }]),
  )
})
