import { shallowReactive } from 'vue'
import { dropFailure, sayFailed } from './notice'

/**
 * What a list was asked for, and what it shows. A request that fails leaves both as they were, and one that a newer one
 * has overtaken counts for nothing.
 */
export function useOfficeAnswer<Q extends object, A>(ask: (question: Q) => Promise<A>, then?: (answer: A) => void) {
  let answered: Q | undefined
  const state = shallowReactive({
    asked: undefined as Q | undefined,
    answer: undefined as A | undefined,
    loading: false,
    async load(question: Q): Promise<void> {
      dropFailure(state)
      Object.assign(state, { asked: question, loading: true })
      try {
        const answer = await ask(question)
        if (state.asked !== question) return
        answered = question
        Object.assign(state, { answer, loading: false })
        then?.(answer)
      } catch (error) {
        if (state.asked !== question) return
        console.warn(error)
        Object.assign(state, { asked: answered, loading: false })
        sayFailed(state, { text: '加载失败', again: () => state.load(question) })
      }
    },
  })
  return state
}
