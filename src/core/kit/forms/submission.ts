import type { Fields } from '../../client/request_client'
import type { Vek } from '../../client/vek'
import type { Pictures } from './picture_field'

type FileIds = NonNullable<Awaited<ReturnType<Pictures['upload']>>>

interface Submission<T> {
  endpoint: string
  /** The request, built when the pictures have arrived. */
  fields: (ids: FileIds) => Fields
  pictures?: Pictures
  done: (answer: T) => void
  /** What is said when the server answers that it was not done. */
  failed?: string
}

/**
 * Sends a form and its new pictures, one submission at a time: a further one is answered with `busyText`. Whatever
 * fails has been told, leaves the form as it is and lets the user try again.
 */
export function useSubmission(vek: Vek, busyText: string) {
  let busy = false

  return async function submit<T>({ endpoint, fields, pictures, done, failed = '提交失败' }: Submission<T>) {
    if (busy) return vek.toast(busyText)
    busy = true
    const ids = pictures ? await pictures.upload() : { added: [], kept: [] }
    if (!ids) {
      busy = false
      return
    }
    vek.ajax<T>(
      endpoint,
      fields(ids),
      answer => {
        // Anything else, such as the login page of a public network, would cost what was typed.
        if ((answer as { success?: unknown } | null)?.success === true) done(answer!)
        // While there is no network that has been said.
        else if (answer !== null) vek.toast(failed)
      },
      {
        ended() {
          busy = false
        },
      },
    )
  }
}
