/*
 * Checks how forms made by the server are taken apart, shown and sent. The first tests call the
 * helpers directly: the clock text, the grouping of answers, and the filter that turns served
 * markup into controls. The last one runs a timed form through the app, from the list to the
 * score, with a first submission that the server refuses.
 */
import { expect, test } from 'vitest'
import { formAnswers, servedControls } from '../../src/statistic/forms/served_form'
import { timeText } from '../../src/statistic/forms/timed_form'
import { answering, askAs, onScreen, openApp, openScreen, see, tap } from '../phone'

test('times have at least two digits in each part', () => {
  // 3661 seconds are one hour, one minute and one second. Hours neither wrap at a day nor lose
  // their third digit.
  expect([0, 3661, 360_000].map(timeText)).toEqual(['00:00:00', '01:01:01', '100:00:00'])
})

test('choices of one field are sent as a list, everything else by its name', () => {
  const entries: [string, string][] = [
    ['form_name', '调研'],
    ['title', 'a'],
    ['a_b_c_2', '二'],
    ['x_y_z', '单'],
    ['a_b_c_1', '一'],
  ]
  // The numbered names a_b_c_2 and a_b_c_1 share one field, whose list keeps the order of the
  // entries, here 二 before 一. The three-part x_y_z stays a single text, form_name is dropped, and
  // the id from the second argument is added.
  expect(formAnswers(entries, '7')).toEqual({ title: 'a', x_y_z: '单', formId: '7', a_b_c: ['二', '一'] })
})

test('a served form keeps its fields, whatever their names, and nothing that runs or sends', () => {
  const served = document.createElement('form')
  served.append(
    servedControls(`<script>window.hit = 1</script><style>*{display:none}</style>
    <form action="/away"><label for="body">正文</label><input id="body" name="parentNode" value="1" onfocus="hit()" autofocus form="other" style="position:fixed">
    <input name="title" value="2"><input type="Submit" name="go"><button formaction="/x">送出</button></form>
    <img src="x" onerror="window.hit = 1"><iframe src="/"></iframe><a href="javascript:hit()">链接</a>`),
  )
  const tags = [...served.querySelectorAll('*')].map(({ localName }) => localName)
  expect(tags).toEqual(['label', 'input', 'input', 'img'])
  expect(served.innerHTML).not.toMatch(/\son\w+=|style=|form=|javascript|送出/)
  // Both values must still belong to this form. The first input would leave it if its form
  // attribute stayed, and a control called parentNode hides the form's own property of that name
  // from code that walks the tree.
  expect([...new FormData(served).values()]).toEqual(['1', '2'])
  // Compares label and input with each other and not with the served id, so ids may change as long
  // as the pair holds.
  expect(served.querySelector('label')!.htmlFor).toBe(served.querySelector('input')!.id)
})

test('when the time is over the form is sent as it stands, and can be sent again if that fails', async () => {
  const demo = await openApp({ phone: '13800000004' })
  openScreen('gaiban/study/examList')
  const title = '港口安全知识问卷考试'
  await see(title)
  const { data } = await askAs(demo, '13800000004', 'form/queryFormList', { 'type|integer': '2' })
  const form = data.find((form: { title: string }) => form.title === title)
  const works = answering(demo, 'form/fill', { success: false })
  // A limit of 0 ends the time at once, so the form sends itself without a wait.
  openScreen('gaiban/formDetail', { form: { ...form, timeLimit: 0 }, parentWebviewId: 'examList.html' })
  await see('00:00:00')
  await tap('报警并组织扑救')
  await see('时间到!自动提交')
  await tap('确认')
  await see('提交失败:')
  await tap('确认')
  // Lifts the refusal before the second try. The answer tapped earlier must still be there, as
  // nothing is filled in again before the score.
  works()
  await tap('提交')
  await see('考试得分：33')
  await tap('确认')
  await onScreen('gaiban/study/examList')
  await see('进行中【已填写】')
})
