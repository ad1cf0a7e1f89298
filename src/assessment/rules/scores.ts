import { accepted } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import type { Request } from './rule_tree'

/** Scores travel one by one; what is done with them all waits for those under way. */
export function useScores(vek: Vek) {
  const sending = new Set<Promise<boolean>>()
  /** By the ids of their rules: the rules themselves may have been loaded anew since. */
  const lost = new Set<string>()
  return {
    /** Resolves to whether the server has taken the rule's score; `done` runs only then. */
    send({ _id }: { _id: string }, [endpoint, fields]: Request, done: () => void): Promise<boolean> {
      const sent = new Promise<boolean>(resolve => {
        let taken = false
        const take = (answer: unknown) => {
          taken = accepted(answer)
          if (taken) done()
        }
        vek.ajax(endpoint, fields, take, { nowait: true, ended: () => resolve(taken) })
      })
      sending.add(sent)
      sent.then(taken => {
        sending.delete(sent)
        if (taken) lost.delete(_id)
        else lost.add(_id)
      })
      return sent
    },
    /** A score that was not taken is not wanted any more; all of them without a rule. */
    forget(rule?: { _id: string }): void {
      if (rule) lost.delete(rule._id)
      else lost.clear()
    },
    /** Whether all scores have been taken, once none is under way any more. */
    async settled(): Promise<boolean> {
      // The field that was left by the tap that asks is still being saved.
      await Promise.all(sending)
      return !lost.size
    },
  }
}

export const notAllTaken = '有分数没有保存成功，请重试'
