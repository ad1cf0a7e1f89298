/*
 * Shows an outside counselling service in a frame within the app. One request brings both the
 * visitor and a secret; from these a signed address is built, which the frame opens. As long as
 * there is no address, the page is marked as missing.
 */
import { md5 } from 'js-md5'
import { defineComponent } from 'vue'
import { recordOf, type UserRecord } from '../core/client/records'
import { useVek } from '../core/client/vek'
import { Page } from '../core/kit/page/page'
import { useAnswer } from '../core/kit/page/record'
import { OutsideFrame } from '../platform/windows/outside_frame'
import { settings } from '../settings'

type Visitor = Pick<UserRecord, 'name' | 'phone' | '_id'>

/** The service knows its visitors by a signature over who they are; the secret itself stays here. */
export function signedAddress(base: string, { name, phone, _id }: Visitor, secret: string): string {
  // The order of these keys is part of the signature, with the secret last; moving one changes the
  // hash. Absent details count as empty text, both in the signature and in the query.
  const visitor = { userName: name ?? '', userPhone: phone ?? '', userId: _id ?? '' }
  const signed = Object.entries({ ...visitor, qyxlAppSecret: secret }).map(([key, value]) => `${key}=${value}`)
  const qyxlAppSign = md5(signed.join('&')).toUpperCase()
  // Values are signed raw and encoded only here: the name "A B" is signed as userName=A B and sent
  // as userName=A%20B.
  const query = Object.entries({ ...visitor, qyxlAppSign }).map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
  return `${base}?${query.join('&')}`
}

/**
 * Text that is not JSON gives undefined, just as JSON without the field does.
 */
function secretIn(text: unknown): string | undefined {
  try {
    return recordOf<{ qyxlAppSecret?: string }>(JSON.parse(String(text)))?.qyxlAppSecret
  } catch {}
}

function read(answer: unknown): string | undefined {
  const { entity, data } = (answer ?? {}) as { entity?: Visitor; data?: unknown }
  const secret = secretIn(data)
  return entity && secret ? signedAddress(settings.counsellingUrl, entity, secret) : undefined
}

/** The pages of the outside counselling service. */
export default defineComponent(() => {
  const vek = useVek()
  // Another address would begin the visit anew.
  vek.window.renews = 'never'
  const address = useAnswer(vek, 'qyxllogin/qyxlAppSecret', {}, read)
  return () => (
    <Page title="逸心" fixed missing={!address.value}>
      {address.value && (
        <div class="relative flex min-h-0 flex-1 flex-col">
          <OutsideFrame title="逸心" address={address.value} />
        </div>
      )}
    </Page>
  )
})
