import { shallowReactive } from 'vue'
import type { Vek } from '../../core/client/vek'
import { submit } from '../../core/kit/forms/submission'
import type { Request } from './rule_tree'

interface Rule {
  _id: string
}

/** Scores travel one by one; what is done with them all waits for those under way. */
export function useScores(vek: Vek) {
  const sending = new Map<Promise<boolean>, string>()
  /** By id, as the rules themselves may be loaded anew meanwhile. */
  const lost = shallowReactive(new Set<string>())
  let asked = 0
  return {
    /** Resolves to whether the server has taken the rule's score; `done` runs only then. */
    send({ _id }: Rule, [endpoint, fields]: Request, done: () => void): Promise<boolean> {
      const sent = new Promise<boolean>(resolve => {
        let taken = false
        const take = () => {
          taken = true
          done()
        }
        // Its cell says that it was lost.
        submit(vek, endpoint, fields, take, {
          nowait: true,
          beside: true,
          failed: '',
          ended: () => resolve(taken),
        })
      })
      sending.set(sent, _id)
      sent.then(taken => {
        sending.delete(sent)
        if (taken) lost.delete(_id)
        else lost.add(_id)
      })
      return sent
    },
    isLost: ({ _id }: Rule) => lost.has(_id),
    /** The rule has got its score in another way, or does without the one that was lost. */
    forget: ({ _id }: Rule) => lost.delete(_id),
    /** Those who have been told of it may go on. */
    forgetAll: () => lost.clear(),
    /** Whether nothing has been lost of what is under way for one rule; of several taps the last one is told so. */
    async arrived({ _id }: Rule): Promise<boolean> {
      const mine = ++asked
      const own = [...sending].filter(([, id]) => id === _id).map(([sent]) => sent)
      return !(await Promise.all(own)).includes(false) && mine === asked
    },
    /** Whether all scores have been taken, once none is under way any more. */
    async settled(): Promise<boolean> {
      // The field that was left by the tap that asks is still being saved, and one changed meanwhile is sent again.
      while (sending.size) await Promise.all(sending.keys())
      return !lost.size
    },
  }
}

export type Scores = ReturnType<typeof useScores>

export const notAllTaken = '有分数没有保存成功，请重试'
