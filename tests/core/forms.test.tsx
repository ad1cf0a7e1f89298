/*
 * Builds small forms, sheets and pages, registers them as screens, and uses them through what a
 * person sees: labels, buttons, boxes and the back key. Where a server matters, the test puts its
 * own transport in place after openApp; it takes the endpoint from the path behind "/r/" and keeps
 * what was sent for the last comparison. The tests are mostly about timing: late or silent
 * answers, double taps, and requests that are cut off halfway.
 */
import { Field } from 'vant'
import { expect, onTestFinished, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { defineComponent, shallowRef } from 'vue'
import { createVek, useVek } from '../../src/core/client/vek'
import { formScreen } from '../../src/core/kit/forms/form_screen'
import { MomentField } from '../../src/core/kit/forms/moment_field'
import type { Precision } from '../../src/core/kit/forms/moment_sheet'
import { form } from '../../src/core/kit/forms/record_form'
import { submit } from '../../src/core/kit/forms/submission'
import { FootSheet } from '../../src/core/kit/page/foot_sheet'
import { Page } from '../../src/core/kit/page/page'
import { TabPages } from '../../src/core/kit/page/tab_pages'
import { useTransport } from '../../src/platform/http'
import { pressBack } from '../../src/platform/windows/back_key'
import { pendingToast, showChoice } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import { screens } from '../../src/screens'
import { enter, find, gone, only, openApp, openScreen, pause, see, tap, until } from '../phone'

/**
 * The place is asked for only while the reason is 出差, and its check counts only while its row
 * shows. The start value $note is there to prove that a name with a dollar sign stays out of what
 * is sent.
 */
const leave = () =>
  form({
    title: '请假',
    loads: [{ endpoint: 'leave/record', take: record => record }],
    start: { $note: '只在手机上' },
    rows: [
      [
        { kind: 'text', field: 'reason', label: '事由', hint: '请填写事由' },
        { kind: 'text', field: 'place', label: '地点', hint: '请填写地点', shown: ({ reason }) => reason === '出差' },
        { kind: 'area', field: 'about', label: '说明' },
      ],
    ],
    busy: '正在提交',
    actions: [
      {
        text: '提交',
        checks: [
          ['reason', '没有事由'],
          ['place', '没有地点'],
        ],
        save: 'leave/save',
        done: vek => vek.toast('已提交'),
      },
    ],
  })

test('a form waits for its record, checks what shows, sends what it holds, and outlasts a silent server', async () => {
  await openApp()
  // An endpoint without an entry here gets no answer at all; its request hangs until it is
  // aborted. The test changes the entries as it goes, and the transport looks them up anew for
  // each request.
  const answers: Record<string, unknown> = {}
  const sent: object[] = []
  useTransport(async request => {
    // Made before the body is read, so that an abort during that wait is heard too.
    const cut = new Promise<Response>((_, fail) => request.signal.addEventListener('abort', fail))
    const endpoint = new URL(request.url).pathname.slice('/r/'.length)
    // Noted before any answer is given, so requests that stay silent or are cut off are counted as
    // well.
    if (endpoint === 'leave/save') sent.push(Object.fromEntries(new URLSearchParams(await request.text())))
    return answers[endpoint] ? Response.json(answers[endpoint]) : cut
  })
  screens['test/leave'] = { load: async () => ({ default: formScreen({ leave }) }), options: { form: 'leave' } }
  // Success without data is no record: the title stands, but the form offers a reload and no
  // button to submit.
  answers['leave/record'] = { success: true }
  openScreen('test/leave')
  await see('没有加载成功')
  expect([!!find('请假'), !!find('提交')]).toEqual([true, false])
  // The _id has no row of its own and must still come back with the form. The null in about is
  // sent as an empty text.
  answers['leave/record'] = { data: { _id: '7', about: null } }
  await tap('重新加载')

  await tap('提交')
  expect(pendingToast()).toBe('没有事由')
  await enter('请填写事由', '出差')
  await tap('提交')
  expect(pendingToast()).toBe('没有地点')
  await enter('请填写地点', '北京')
  // Another reason hides the place and ends its check, yet the 北京 already entered stays in the
  // form and is sent.
  await enter('请填写事由', '生病')
  await gone('请填写地点')

  // The clock has to be replaced before the click, because the timer that limits the wait is set
  // while sending. Only setTimeout is replaced; promises go on as usual.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  ;(await see('提交')).click()
  ;(await see('提交')).click()
  expect(pendingToast()).toBe('正在提交')
  // Half a minute is enough to end the wait for an answer that never comes. The second of the two
  // clicks must have sent nothing.
  vi.advanceTimersByTime(30_000)
  vi.useRealTimers()
  const unsure = '没有收到回复，刚才的操作可能已经成功，请确认后再重试'
  await see(unsure)
  await tap('确认')
  await tap('提交')
  // Going back while the request is under way cuts it off. The server may have acted already, so
  // the same doubtful message is due as after the silence.
  pressBack()
  await see(unsure)
  await tap('确认')
  answers['leave/save'] = { status: 1 }
  await tap('提交')
  await see('已提交')
  // Three requests: the one without an answer, the one cut off by the back key, and the one that
  // succeeded. The double click added none.
  expect(sent).toEqual(Array(3).fill({ _id: '7', reason: '生病', place: '北京', about: '' }))
})

test('a refused form brings the row that lacks something into view and tints it', async () => {
  await openApp()
  useTransport(async () => Response.json([]))
  // The keys are the names that the checks use, the values the labels on the rows. Each pair also
  // gets a button of its own, so 缺日期 checks nothing but day.
  const faults = { day: '日期', ids: '同行人员', typeName: '类别', place: '地点' }
  const trip = (voice: 'toast' | 'alert') => () =>
    form({
      title: '出差',
      voice,
      start: { ids: '', place: '', typeName: '' },
      rows: [
        [{ kind: 'area', field: 'about', label: '说明', lines: 40 }],
        [
          { kind: 'moment', field: 'day', label: faults.day },
          { kind: 'choice', field: '$names', faults: ['ids'], label: faults.ids, open: () => {} },
          { kind: 'option', field: 'type', text: 'typeName', label: faults.typeName, options: { endpoint: 'types' } },
          { kind: 'own', faults: ['place'], draw: () => <p>{faults.place}</p> },
        ],
        [{ kind: 'area', field: 'note', label: '备注', lines: 40 }],
      ],
      actions: Object.entries(faults).map(([field, label]) => ({
        text: `缺${label}`,
        checks: [[field as keyof typeof faults, '不能提交']],
        save: 'trip/save',
        // No button gets this far, since the field that it checks is empty.
        done: () => {},
      })),
    })
  const forms = { toast: trip('toast'), alert: trip('alert') }
  // Both ways to tell of a fault are tried, as the box has to be confirmed before the row below it
  // can be seen.
  for (const voice of ['toast', 'alert'] as const) {
    screens[`test/${voice}`] = { load: async () => ({ default: formScreen(forms) }), options: { form: voice } }
    openScreen(`test/${voice}`)
    for (const label of Object.values(faults)) {
      // The row that draws itself is a bare paragraph without a cell around it, so either may be
      // the row. The faults of the choice and of the option are filed under ids and typeName, not
      // under the field that the row is named by.
      const row = (await see(label)).closest('.van-cell, p')!
      // Back to the top, where 40 lines of text push the row out of view. Otherwise the scrolling
      // done for the fault before could make this one pass.
      row.closest('.van-cell-group')!.parentElement!.scrollTop = 0
      await tap(`缺${label}`)
      // A box would cover it.
      if (voice === 'alert') await tap('确认')
      // The tint is an animation that runs on the row itself, and it must not run twice at once.
      await until(() => expect(row.getAnimations()).toHaveLength(1))
      await until(() => expect(row.getBoundingClientRect().bottom).toBeLessThan(innerHeight))
    }
  }
})

test('a form sends what it loaded until that is changed: numbers as they are, and one of two people of one name', async () => {
  await openApp()
  let sent = {}
  // The score is text with a decimal point that typing could not produce, and the person is the
  // second of two with the same name. A form that cleaned loaded values, or looked people up by
  // name, would send 20 or 1.
  const answers: Record<string, unknown> = {
    record: { score: '2.0', person: 2, name: '李明' },
    people: [1, 2].map(_id => ({ _id, name: '李明' })),
    known: { grade: '2' },
  }
  let asked = 0
  useTransport(async request => {
    const endpoint = new URL(request.url).pathname.slice('/r/'.length)
    // The first request for the people fails, which raises the box that is confirmed right after
    // the screen opens. Later requests succeed, so opening the sheet has to ask again.
    if (endpoint === 'people' && !asked++) return new Response(null, { status: 500 })
    // They come when the form, or the sheet, stands there already.
    if (endpoint === 'people' || endpoint === 'known') await pause(100)
    if (endpoint === 'save') sent = Object.fromEntries(new URLSearchParams(await request.text()))
    // An endpoint without an entry, here save, is answered with a plain success.
    return Response.json(answers[endpoint] ?? { status: 1 })
  })
  const score = () =>
    form({
      title: '评分',
      loads: [
        { endpoint: 'record', take: record => record },
        { endpoint: 'known', optional: true, take: known => known },
      ],
      rows: [
        [
          {
            kind: 'pick',
            field: 'grade',
            label: '等级',
            options: [
              ['1', '一级'],
              ['2', '二级'],
            ],
          },
          { kind: 'text', field: 'score', label: '分数', hint: '请评分', keeps: text => text.replace(/\D/g, '') },
          { kind: 'option', field: 'person', text: 'name', label: '评分人', options: { endpoint: 'people' } },
        ],
      ],
      actions: [{ text: '提交', save: 'save', done: vek => vek.toast('已提交') }],
    })
  screens['test/score'] = { load: async () => ({ default: formScreen({ score }) }), options: { form: 'score' } }
  openScreen('test/score')
  await tap('确认')
  // Each sheet is confirmed without turning a column, once its options have arrived. That must
  // keep what was loaded, also for the person, whose name alone fits both options.
  for (const chosen of ['二级', '李明']) {
    await tap(chosen)
    await see('确认')
    await gone('暂无选项')
    await tap('确认')
    await gone('确认')
  }
  await tap('提交')
  await see('已提交')
  expect(sent).toEqual({ grade: '2', score: '2.0', person: '2', name: '李明' })
  // A full-width digit. The filter of this field removes whatever \D matches, which includes this
  // sign, so it has to become a plain 3 before the filter sees it.
  await enter('请评分', '３')
  expect(await see('请评分')).toHaveValue('3')
})

test('a sheet stands at the foot of the screen, also when a page that swipes asks for it', async () => {
  await openApp()
  const chosen: string[] = []
  const field = (precision: Precision) => (
    <MomentField
      label={precision}
      precision={precision}
      bounds={() => ({ earliest: '2026-03-08 09:30', latest: '2027-01-01 00:00' })}
      onChange={(moment: string) => chosen.push(moment)}
    />
  )
  const pages = ['一', '二'].map(title => ({
    title,
    // The fields are on the second page, so the sheets are asked for from a page that has been
    // swiped into place. An ancestor moved by a transform would become the frame for fixed
    // elements inside it, and a sheet drawn there would miss the foot of the screen.
    content: () => (title === '二' ? (['moment', 'day', 'month', 'year'] as const).map(field) : null),
  }))
  const screen = defineComponent(() => {
    useVek()
    return () => (
      <Page title="时间" fixed>
        <TabPages pages={pages} />
      </Page>
    )
  })
  screens['test/times'] = { load: async () => ({ default: screen }) }
  openScreen('test/times')
  await tap('二')
  for (const precision of ['moment', 'day', 'month', 'year']) {
    await tap(precision)
    const sheet = (await see('确认')).closest('.van-popup')!
    // The sheet slides in, so its edges are right only after a while.
    await until(() => {
      const { left, right, bottom } = sheet.getBoundingClientRect()
      expect([left, right, bottom]).toEqual([0, window.innerWidth, window.innerHeight])
    })
    await tap('确认')
    await gone('确认')
  }
  // Sheets confirmed untouched give the earliest moment allowed, cut to their precision:
  // 2026-03-08 09:30 becomes 2026-03 for a month.
  expect(chosen).toEqual(['2026-03-08 09:30', '2026-03-08', '2026-03', '2026'])
})

test('quick taps neither leave nor answer what the first of them has opened', async () => {
  // Gathers the result of the choice as well as the leaving of the drawer, so one list shows
  // whether a tap went through to either.
  const answers: unknown[] = []
  const shown = shallowRef(false)
  const openers = defineComponent(() => () => (
    <Page title="双击" fixed>
      <button type="button" class="flex-1" onClick={() => (shown.value = true)}>
        抽屉
      </button>
      <button type="button" class="flex-1" onClick={async () => answers.push(await showChoice('', ['拍照', '录像']))}>
        选项
      </button>
      <FootSheet label="抽屉" show={shown.value} onLeave={() => answers.push('left')}>
        内容
      </FootSheet>
    </Page>
  ))
  screens['test/sheets'] = { load: async () => ({ default: openers }) }
  await openApp()
  // The drawer comes last because nothing sets shown back to false.
  for (const [opener, found] of [
    ['选项', '拍照'],
    ['抽屉', '内容'],
  ]) {
    openScreen('test/sheets')
    const button = await see(opener)
    // Where the options come up.
    await userEvent.tripleClick(button, { position: { x: 99, y: opener === '选项' ? button.clientHeight - 90 : 9 } })
    await see(found)
    expect(answers).toEqual([])
    pressBack()
    // Going back has to give exactly one answer. Taking it out leaves the list empty for the next
    // round.
    await until(() => expect(answers.splice(0)).toHaveLength(1))
  }
})

test('a screen sends one change at a time, and the next as soon as that is settled', async () => {
  await openApp()
  const vek = createVek(topWindow()!)
  const sent: string[] = []
  let success = false
  useTransport(async request => {
    sent.push(new URL(request.url).pathname.slice('/r/'.length))
    return Response.json({ success })
  })
  const ended = vi.fn()
  // The second request is sent from what follows the success of the first. It goes out only if the
  // first no longer counts as under way by then.
  const save = () => submit(vek, 'save', {}, () => submit(vek, 'publish', {}, () => {}, { ended }), { ended })
  const doubleTap = async () => {
    save()
    save()
    submit(vek, 'row', {}, () => {}, { beside: true })
    // A save that is dropped ends too. On failure that makes two, the save sent and the one
    // dropped; on success publish is the third. The row request reports no end here.
    await until(() => expect(ended).toHaveBeenCalledTimes(success ? 3 : 2))
    ended.mockClear()
    return sent.splice(0)
  }
  expect(await doubleTap()).toEqual(['save', 'row'])
  success = true
  expect(await doubleTap()).toEqual(['save', 'row', 'publish'])
})

/** Takes away what only newer browsers know, until the end of the test. */
function sizeByScript(): void {
  for (const sheet of document.styleSheets) {
    // The rule may stand in the sheet itself or one level down, inside another group. Rules that
    // hold no others have no list of their own.
    for (const parent of [sheet, ...sheet.cssRules] as (CSSStyleSheet | CSSGroupingRule)[]) {
      const at = [...(parent.cssRules ?? [])].findIndex(({ cssText }) => /^@supports.*field-sizing/.test(cssText))
      if (at < 0) continue
      // The text has to be read before the rule is deleted; together with its place it is what
      // puts the rule back afterwards.
      const { cssText } = parent.cssRules[at]
      parent.deleteRule(at)
      onTestFinished(() => void parent.insertRule(cssText, at))
      return
    }
  }
  // Without the rule to remove, the run for older browsers would quietly repeat the one for newer
  // ones.
  throw new Error('the rule has gone')
}

test.each(['older', 'newer'])('the first tap below a long text counts in %s browsers', async browser => {
  await openApp()
  if (browser === 'older') sizeByScript()
  const tapped = vi.fn()
  // A screen is kept by its path.
  screens[`test/words/${browser}`] = {
    load: async () => ({
      default: defineComponent(() => {
        // 750 letters, far more than the three rows that the field has at least.
        const text = shallowRef('很长的话。'.repeat(150))
        return () => (
          <Page title="留言">
            <Field v-model={text.value} type="textarea" rows={3} autosize placeholder="请填写留言" />
            <button type="button" class="h-12" onClick={tapped}>
              发送留言
            </button>
          </Page>
        )
      }),
    }),
  }
  openScreen(`test/words/${browser}`)
  // This puts the focus into the field, so that the next click also takes it away. If the field
  // changed its height at that moment, the button would move from under the pointer and the click
  // would be lost.
  await userEvent.click(only(await see('请填写留言')))
  await userEvent.click(only(await see('发送留言')))
  expect(tapped).toHaveBeenCalledOnce()
})
