import { shallowReactive } from 'vue'
import { sayFailed } from './notice'

/**
 * What a list was asked for, and what it shows. A request that fails leaves both as they were, and one that a newer one
 * has overtaken counts for nothing.
 */
export function useReading<Q extends object, A>(ask: (question: Q) => Promise<A>, then?: (answer: A) => void) {
  let answered: Q | undefined
  const reading = shallowReactive({
    asked: undefined as Q | undefined,
    answer: undefined as A | undefined,
    loading: false,
    async load(question: Q): Promise<void> {
      Object.assign(reading, { asked: question, loading: true })
      try {
        const answer = await ask(question)
        if (reading.asked !== question) return
        answered = question
        Object.assign(reading, { answer, loading: false })
        then?.(answer)
      } catch (error) {
        if (reading.asked !== question) return
        console.warn(error)
        Object.assign(reading, { asked: answered, loading: false })
        sayFailed('加载失败', () => reading.load(question))
      }
    },
  })
  return reading
}
