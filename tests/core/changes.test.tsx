/*
 * Checks that lists and forms show the present state after a change, and that people are told
 * once, and correctly, when it does not come. Each test opens the app first and then replaces its
 * transport with one that answers from local variables. Tests reassign these variables between
 * steps, and promises released by hand keep a request open for as long as needed. Letters with a
 * button to approve them are the usual subject: approving sends `approve`, after which `letters`
 * is asked for again. The order of endpoints sent, the text on the screen and the open box tell
 * the outcome.
 */
import { expect, test } from 'vitest'
import { defineComponent } from 'vue'
import { renewMember } from '../../src/core/client/own_branch'
import { currentUser } from '../../src/core/client/session_store'
import { useVek, type Vek } from '../../src/core/client/vek'
import { formScreen } from '../../src/core/kit/forms/form_screen'
import { form } from '../../src/core/kit/forms/record_form'
import { type Done, finish, submit } from '../../src/core/kit/forms/submission'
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
  // The caller gets this very array and it goes on filling, which is why tests empty it with
  // `splice` instead of replacing it.
  const sent: string[] = []
  useTransport(async request => {
    const endpoint = new URL(request.url).pathname.slice('/r/'.length)
    sent.push(endpoint)
    // The endpoint is listed before this wait, so a request counts as sent while its answer is
    // still held back. An endpoint that is not in `answers`, or whose function returns undefined,
    // gets `{ success: true }`.
    const answer = await answers[endpoint]?.()
    return answer instanceof Response ? answer : Response.json(answer ?? { success: true })
  })
  return sent
}

/** An answer that comes when it is let go. */
function late<T>(): [answer: Promise<T>, release: (value: T) => void] {
  // The promise runs its callback at once, so `release` is set before the function returns. The
  // compiler cannot see this, hence the `!`. Only the first call to `release` has an effect.
  let release!: (value: T) => void
  const answer = new Promise<T>(resolve => {
    release = resolve
  })
  return [answer, release]
}

interface Letters {
  /** They load only at the start and after a change. */
  once?: boolean
  /** The back key does not leave the screen. */
  stays?: boolean
  noload?: true
  /** What follows once one has been approved. */
  done?: Done<unknown>
}

/** Letters, each of which can be approved. */
function letters({ once, stays, noload, done = () => {} }: Letters = {}) {
  let vek!: Vek
  // A new path for each call keeps a screen registered by an earlier test from being opened again.
  const path = `test/letters${++lists}`
  screens[path] = {
    load: async () => ({
      default: defineComponent(() => {
        vek = useVek()
        if (once) vek.window.renews = 'after changes'
        if (stays) vek.window.backKey = () => {}
        const pages = usePages<{ _id: string; name: string }>(vek, 'letters', undefined, { noload })
        // By default `done` does nothing, so the screen stays open and any new load of the list
        // comes from the change itself.
        const approve = (id: string) => submit(vek, 'approve', { id }, done)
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
  // A function and not the client itself, because `vek` is set only when the screen has loaded and
  // its setup has run.
  return () => vek
}
let lists = 0

const lost = '没有收到回复，刚才的操作可能已经成功，请确认后再重试'
const old = '最新内容没有加载成功，请稍后重新进入查看'
const letter = (name: string) => [{ _id: '1', name }]

test('after a change the next one waits for the present state, and a state that does not come is told', async () => {
  await openApp()
  let state: Answer = letter('待审批')
  let taken: Answer
  // The functions read `state` and `taken` anew at each request, so an assignment further down
  // changes the next answer. While `taken` is undefined, approving succeeds.
  const sent = serve({ letters: () => state, approve: () => taken })
  letters({ noload: true })
  const row = await see('待审批')
  const [present, release] = late<Answer>()
  // Set before the tap, so that the approval goes through but the load after it hangs. The second
  // tap falls into this gap and must send nothing: the count stays at three.
  state = present
  row.click()
  await until(() => expect(sent).toEqual(['letters', 'approve', 'letters']))
  row.click()
  await settled()
  expect(sent).toHaveLength(3)
  release(letter('已审批'))
  await see('已审批')
  // Only the load fails now, the approval itself succeeds. The message therefore speaks of old
  // content and not of a failed action.
  state = new Response('', { status: 500 })
  await tap('已审批')
  // Whoever reads that something failed would do it again.
  await see(old)
  expect(sent.slice(3)).toEqual(['approve', 'letters'])
  await tap('确认')
  // One word about a line that is broken is enough.
  taken = state = Response.error()
  // The approval and the load after it both fail, but the one message shown is about the approval.
  // The pause after the confirmation gives a second box time to appear.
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
  // The element is kept and compared further down. If the dialog closed after the approval and
  // opened again for the load, the text would be the same but the element another.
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

test('going back frees a screen that stays, gives up what is asked for, and leaves the rest to arrive', async () => {
  await openApp()
  let state: Answer = letter('待审批')
  const [first, arrive] = late<Answer>()
  const [third, comeLate] = late<Answer>()
  const sent = serve({ letters: () => state, first: () => first, third: () => third })
  const vek = letters({ stays: true })
  await see('待审批')
  const [present, release] = late<Answer>()
  state = present
  await tap('待审批')
  await until(() => expect(sent).toEqual(['letters', 'approve', 'letters']))
  await see('加载中...')
  // The screen's own back key does nothing, so what this press ends is the wait. The load behind
  // it is not given up and still brings its answer to the list.
  pressBack()
  await gone('加载中...')
  release(letter('已审批'))
  await see('已审批')
  await answered()
  // Nor does it hold up the next change.
  const [next, letGo] = late<Answer>()
  state = next
  // The wait for this load is given up as well, and then a third approval goes out although the
  // load has not ended. Letting go of `next` answers both loads that hang on it.
  await tap('已审批')
  await until(() => expect(sent).toEqual(['letters', 'approve', 'letters', 'approve', 'letters']))
  await see('加载中...')
  pressBack()
  await gone('加载中...')
  await tap('已审批')
  await until(() => expect(sent.filter(endpoint => endpoint === 'approve')).toHaveLength(3))
  letGo(letter('已办结'))
  await see('已办结')
  await answered()

  // The first answer closes the dialog for all: nobody knows any more of what is still under way.
  const heard: unknown[] = []
  // `second` is answered at once and closes the common dialog while `first` is still open. The
  // back key then finds no wait to give up, so `first` still reaches its callback later.
  for (const name of ['first', 'second']) vek().ajax(name, {}, () => heard.push(name))
  await until(() => expect(heard).toEqual(['second']))
  pressBack()
  await settled()
  expect(heard).toEqual(['second'])
  arrive({})
  await until(() => expect(heard).toEqual(['second', 'first']))
  // Here the dialog is showing when the key is pressed, so the request is given up and its late
  // answer must not reach the callback.
  vek().ajax('third', {}, () => heard.push('third'))
  await see('加载中...')
  pressBack()
  comeLate({})
  await settled()
  expect(heard).toEqual(['second', 'first'])
})

test('whoever has gone on from a change is not held up on the return, nor told of what did not come for it', async () => {
  await openApp()
  let state: Answer = letter('第一封')
  screens['test/next'] = { load: async () => ({ default: () => <Page title="下一封">正文</Page> }) }
  const sent = serve({ letters: () => state })
  // Each approval leads straight on to another screen, so the list lies covered when its change is
  // done.
  letters({ done: () => openScreen('test/next') })
  await tap('第一封')
  await see('正文')
  // The load on the return hangs, yet the next tap leads on to the other screen without waiting
  // for it.
  const [present, release] = late<Answer>()
  state = present
  pressBack()
  await until(() => expect(sent).toEqual(['letters', 'approve', 'letters']))
  await tap('第一封')
  await until(() => expect(sent).toContain('approve'))
  await see('正文')
  // It is told only on the return, if it does not come then, either.
  state = new Response('', { status: 500 })
  // The load that hung now fails while the list is covered, so no box may appear over a screen
  // that has nothing to do with it. On the return another load fails, and that one is told.
  release(state)
  await answered()
  expect(shownBox()).toBeNull()
  pressBack()
  await see(old)
})

test('what has come after a change is not owed on the return, and what fails is told once', async () => {
  await openApp()
  let state: Answer = letter('第一封')
  screens['test/next'] = { load: async () => ({ default: () => <Page title="下一封">正文</Page> }) }
  const sent = serve({ letters: () => state })
  letters()
  const [present, release] = late<Answer>()
  await see('第一封')
  state = present
  await tap('第一封')
  await until(() => expect(sent).toHaveLength(3))
  openScreen('test/next')
  await see('正文')
  // The state after the change arrives while the list is covered, which settles what was owed. The
  // load on the return then fails without a box, since it follows no new change.
  release(letter('第二封'))
  await answered()
  state = new Response('', { status: 500 })
  pressBack()
  await until(() => expect(sent).toHaveLength(4))
  await answered()
  await settled()
  expect(shownBox()).toBeNull()
  // Nor is what a later load has brought, though the first one never ends.
  state = new Promise(() => {})
  await tap('第二封')
  // The approval and its load are requests five and six, and the sixth never ends. The first
  // return brings the third letter with request seven, so the failure of request eight has nothing
  // left to report.
  await until(() => expect(sent).toHaveLength(6))
  for (const [next, count] of [
    [letter('第三封'), 7],
    [new Response('', { status: 500 }), 8],
  ] as const) {
    openScreen('test/next')
    await see('正文')
    state = next
    pressBack()
    await until(() => expect(sent).toHaveLength(count))
    await see('第三封')
    await settled()
    expect(shownBox()).toBeNull()
  }
  // Each return asks anew for what has not come yet.
  const [missing, fail] = late<Answer>()
  // Requests nine and ten are the approval and its load, and the two returns add eleven and
  // twelve. All three loads hang on the same promise and fail together, but one confirmation has
  // to be enough.
  state = missing
  await tap('第三封')
  await until(() => expect(sent).toHaveLength(10))
  for (const count of [11, 12]) {
    openScreen('test/next')
    await see('正文')
    pressBack()
    await until(() => expect(sent).toHaveLength(count))
  }
  fail(new Response('', { status: 500 }))
  await tap('确认')
  await answered()
  await pause(350)
  expect(shownBox()).toBeNull()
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
  // `finish()` closes the form, and the list beneath loads at once. Unlike after an approval in
  // the list itself, the tap that follows is not held up by this load.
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
  letters({ once: true })
  await see('第一封')
  // Drops the first load from the record, so what is listed from here on belongs to the visits
  // below.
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
  // Undefined stands for success. With the 504 and the broken line the server may still have
  // carried out the change, so the list has to load again in these cases too.
  for (const [answer, name, words] of [
    [undefined, '第二封'],
    [new Response('', { status: 504 }), '第三封', lost],
    [Response.error(), '第四封', lost],
  ] as const) {
    openScreen('test/letter')
    await see('正文')
    pressBack()
    await answered()
    // A visit without a change comes first in each round, to show that merely returning does not
    // load the list.
    expect(sent.splice(0)).not.toContain('letters')
    openScreen('test/letter')
    await see('正文')
    taken = answer
    state = letter(name)
    // The change is sent from the screen above, through a client that is not the list's. Its
    // `done` does nothing, so that screen stays until the back key is pressed.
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
    // The second round sends while the load after the first is still hanging. The list has then
    // been asked for three times, once at the start and once after each message, and the window
    // counts as idle throughout.
    submit(vek(), 'say', {}, () => {}, { shown: true })
    await until(() => expect(sent.filter(endpoint => endpoint === 'say')).toHaveLength(count))
    await until(() => expect(sent.filter(endpoint => endpoint === 'letters')).toHaveLength(count + 1))
    expect(vek().window.idle).toBe(true)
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
        // Both steps listen for the same event, so the one sent by the upper form closes the lower
        // one as well. The list is then two screens beneath the form and still has to report its
        // failed load.
        vek.window.on('sent', vek.closeMe)
        return () => <Page title="写信">正文</Page>
      }),
    }),
  }
  for (const count of [1, 2]) {
    openScreen('test/step')
    // Waits until the setup of each step has run, as its listener would otherwise not be there
    // when the event fires.
    await until(() => expect(opened).toHaveLength(count))
  }
  state = new Response('', { status: 500 })
  submit(opened[1], 'publish', {}, finish(undefined, { fires: 'sent' }))
  await see(old)
})

test('an answer that a change has overtaken is asked for again', async () => {
  await openApp({ phone: '13800000003' })
  // Within this test `old` is an answer and hides the message of the same name above.
  const [old, release] = late<Answer>()
  const [before, releaseMember] = late<Answer>()
  let state: Answer = old
  let member: Answer = before
  const sent = serve({ letters: () => state, 'user/mine': () => member })
  const vek = letters()
  await until(() => expect(sent).toEqual(['letters']))
  // The member is asked for before the change is sent, as the list was. Both answers are thus
  // under way when the change overtakes them.
  renewMember(vek())
  submit(vek(), 'publish', {}, () => {}, { beside: true })
  await until(() => expect(sent).toContain('publish'))
  state = letter('新的')
  await settled()
  // The old letter arrives only now, after the change. It must not stay on the screen: the list
  // asks again and finds the new one. The member's old name further down is treated alike.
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
    // This request returns before anything is listed, so `sent` holds nothing but what was saved.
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
  // The name and the city were typed and stay, while the untouched address is filled in. The
  // province was not typed either, but the city's field names it in `faults`, so it keeps its
  // start value; otherwise 深圳 would be saved under 湖南.
  release({ name: '林雪', address: '幸福路1号', province: '湖南', city: '长沙' })
  // The address shows that the record has been taken in; submitting earlier would prove nothing
  // about how the two are merged.
  await until(() =>
    expect(document.querySelector<HTMLInputElement>('[placeholder=请填写住址]')?.value).toBe('幸福路1号'),
  )
  await tap('提交')
  await until(() =>
    expect(sent).toMatchObject([{ name: '林小雪', address: '幸福路1号', province: '广东', city: '深圳' }]),
  )
})

test('a form whose answer was lost goes on with the record that has come of it', async () => {
  await openApp()
  let known: Answer = {}
  let taken: Answer = Response.error()
  const sent: string[] = []
  useTransport(async request => {
    const endpoint = new URL(request.url).pathname.slice('/r/'.length)
    const fields = new URLSearchParams(await request.text())
    // Fields that are missing add nothing, while empty ones add an empty string. So `save 合格` was
    // sent without an id, and `save 7 ` with its trailing space had an id and an empty name.
    sent.push([endpoint, ...fields.getAll('_id'), ...fields.getAll('name')].join(' '))
    const answer = await (endpoint === 'known' ? known : taken)
    // A copy is handed out because the same answer may be asked for more than once, and the body
    // of a response can be read only once.
    return answer instanceof Response ? answer.clone() : Response.json(answer)
  })
  screens['test/review'] = {
    load: async () => ({
      default: formScreen({
        review: () =>
          form({
            title: '审查',
            loads: [{ endpoint: 'known', mayLack: true, take: ({ _id, name }) => ({ _id, name }) }],
            rows: [[{ kind: 'text', field: 'name', label: '结论', hint: '请填写结论' }]],
            actions: [{ text: '提交', save: 'save', done: vek => vek.toast('已保存') }],
            // So it loads anew after each change.
            instead: () => false,
          }),
      }),
    }),
    options: { form: 'review' },
  }
  openScreen('test/review')
  await enter('请填写结论', '合格')
  await tap('提交')
  await see(lost)
  await tap('确认')
  await answered()
  // That there is none yet proves nothing: the server may still be at it.
  expect(sent.splice(0)).toEqual(['known', 'save 合格', 'known'])
  // Nothing is sent before it is known what has become of the first one.
  await enter('请填写结论', '不合格')
  known = Response.error()
  // The form asks for the record before it saves again. As this fails, the tap ends with a
  // message, and `known` is all that was sent. An answer of `success: false` stops it in the same
  // way.
  await tap('提交')
  await see('网络请求失败！')
  await tap('确认')
  expect(sent.splice(0)).toEqual(['known'])
  known = { success: false }
  await tap('提交')
  await see('提交失败，请稍后重试')
  expect(sent.splice(0)).toEqual(['known'])
  // What has been typed since counts, be it what stood there at first.
  known = { _id: '7', name: '合格' }
  // The record exists by now, so saving carries its id 7 and changes it instead of adding another.
  // The emptied field also wins over the 合格 that the record brings.
  taken = { success: true }
  await enter('请填写结论', '')
  await tap('提交')
  await see('已保存')
  // Only the first two are compared, because the form loads again after it has saved.
  expect(sent.slice(0, 2)).toEqual(['known', 'save 7 '])
})
