/*
 * Leads through two steps on one page, choosing questions and then the settings with the release.
 * Both steps stay mounted and are merely hidden, so their fields keep what was entered. The step
 * follows the browser's history: going on pushes an entry, and going back, by the browser or the
 * footer, arrives through `popstate`. Draft and release state come from `useComposer`, and a
 * problem found at release opens the modal.
 */
import { defineComponent, nextTick, onUnmounted, shallowRef } from 'vue'
import { BankChoice } from './bank_choice'
import { ClassificationTabs } from './classification_tabs'
import { useComposer } from './composer'
import { Modal } from './modal'
import { NoticeBar } from './notice'
import { chosenCount, modes } from './paper_draft'
import { PaperSettings } from './paper_settings'
import { QuestionChoice } from './question_choice'
import { ReleaseSettings } from './release_settings'
import { ScoreTable } from './score_table'

const steps = ['选择题目', '考试设置']

/** Puts a daily paper together from the question banks, in two steps. */
export const ComposerPage = defineComponent(() => {
  const composer = useComposer()
  const { draft, state, textPargerType, release } = composer
  const step = shallowRef(0)

  // Focus waits for `nextTick`, because until then the new step is still hidden and cannot take
  // it. It goes to the first input or select in the visible step, if there is one.
  async function show(to: number): Promise<void> {
    step.value = to
    scrollTo(0, 0)
    await nextTick()
    document.querySelector<HTMLElement>('main:not([hidden]) :is(input, select)')?.focus()
  }
  // The browser's own step back leads to the first step, too; a page that is loaded anew begins there.
  history.replaceState(null, '')
  const goOn = () => {
    // `pushState` fires no `popstate`, so the step has to be shown by hand. The 1 marks the entry
    // of the second step for `onStep`.
    history.pushState(1, '')
    show(1)
  }
  // The entry of the first step holds null and gives 0. The browser's forward button brings the 1
  // back and with it the second step. `state` here is that of the history entry, not the
  // composer's.
  const onStep = ({ state }: PopStateEvent) => show(state === 1 ? 1 : 0)
  addEventListener('popstate', onStep)
  // The listener sits on the window and would otherwise outlive the page.
  onUnmounted(() => removeEventListener('popstate', onStep))

  const header = () => (
    <header class="border-b border-line bg-white">
      <div class="column flex h-16 items-center justify-between">
        <h1 class="text-xl font-medium">每日考试组卷</h1>
        <ol class="flex gap-8">
          {steps.map((name, at) => (
            <li key={name} class="step" aria-current={at === step.value ? 'step' : undefined}>
              <span>{at + 1}</span>
              {name}
            </li>
          ))}
        </ol>
      </div>
    </header>
  )

  // The mode decides the list, the width of the score card and what the count means: chosen
  // questions in mode 1, otherwise all questions in the chosen banks. A select gives its value as
  // text, so it is turned into a number before the strict comparisons with 1.
  const chooseStep = () => (
    <main class="column grid flex-1 grid-cols-[minmax(0,1fr)_auto] items-start gap-5 py-5" hidden={step.value !== 0}>
      <section class="card overflow-hidden">
        <div class="flex items-center justify-between px-5 py-3">
          <label class="flex items-center gap-3">
            选题方式
            <select
              class="field"
              value={draft.mode}
              onChange={event => textPargerType(Number((event.target as HTMLSelectElement).value))}
            >
              {modes.map(({ mode, name }) => (
                <option key={mode} value={mode}>
                  {name}
                </option>
              ))}
            </select>
          </label>
          <p>
            {draft.mode === 1 ? '已选题目' : '所选题库共有题目'}
            <strong class="px-1 text-lg text-theme">{chosenCount(draft)}</strong>道
          </p>
        </div>
        <ClassificationTabs composer={composer} />
        {draft.mode === 1 ? <QuestionChoice composer={composer} /> : <BankChoice composer={composer} />}
      </section>
      <section class={['card sticky top-5 p-5', draft.mode === 1 ? 'w-[300px]' : 'w-[360px]']}>
        <h2 class="pb-3 text-lg font-medium">题数与分值</h2>
        <ScoreTable draft={draft} />
      </section>
    </main>
  )

  const settingsStep = () => (
    <main class="column grid flex-1 grid-cols-2 items-start gap-5 py-5" hidden={step.value !== 1}>
      <PaperSettings draft={draft} />
      <ReleaseSettings />
    </main>
  )

  // `event.detail` counts clicks in a row: 1 for a single click, 2 for the second of a double
  // click, 0 for the keyboard. Release needs less than 2, because the second click of a double
  // click on the next-step button can land on the release button that has just taken its place.
  const footer = () => (
    <footer class="sticky bottom-0 border-t border-line bg-white">
      <div class="column flex h-16 items-center justify-end gap-3">
        {step.value === 0 ? (
          <button type="button" class="main-button" onClick={goOn}>
            下一步
          </button>
        ) : (
          <>
            <button type="button" class="plain-button" onClick={() => history.back()}>
              上一步
            </button>
            <button
              type="button"
              class="main-button"
              disabled={state.saving}
              onClick={event => event.detail < 2 && release()}
            >
              发布试卷
            </button>
          </>
        )}
      </div>
    </footer>
  )

  // Only the flag is cleared; the text stays until the next problem replaces it.
  const leave = () => {
    state.warns = false
  }

  return () => (
    <div class="flex min-h-screen flex-col">
      {header()}
      {chooseStep()}
      {settingsStep()}
      {footer()}
      <NoticeBar />
      <Modal open={state.warns} title="提示" onClose={leave}>
        <p class="w-80 px-5 py-8 text-center">{state.problem}</p>
        <button type="button" class="main-button mx-auto mb-5 block" autofocus onClick={leave}>
          确定
        </button>
      </Modal>
    </div>
  )
})
