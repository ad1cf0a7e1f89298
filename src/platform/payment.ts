import { send } from './http'
import { showChoice } from './windows/dialogs'

export interface PaymentChannel {
  id: string
  /** Its name as the user knows it. */
  description: string
  /** Whether its service is there on the phone. */
  installed: boolean
  install: () => void
  /** Pays what the server's statement says; answers null once paid, else an error code, "-100" when cancelled. */
  pay: (statement: unknown) => Promise<string | null>
}

export const payment = {
  channels: async (): Promise<PaymentChannel[]> => [channel('alipay', '支付宝'), channel('wxpay', '微信支付')],
}

const missing = new Set<string>()

/** A browser has no payment services: the user says how the payment ends. */
function channel(id: string, description: string): PaymentChannel {
  const outcomes: Record<string, () => string | null> = {
    支付成功: () => null,
    取消支付: () => '-100',
    支付失败: () => '-1',
    未安装: () => {
      missing.add(id)
      return '-3'
    },
  }
  return {
    id,
    description,
    installed: !missing.has(id),
    install: () => missing.delete(id),
    async pay(statement) {
      const outcome = await showChoice(`${description}（演示）`, Object.keys(outcomes))
      const code = outcomes[outcome ?? '取消支付']()
      // A real channel tells the server by itself.
      const { notify } = (statement ?? {}) as { notify?: string }
      if (code === null && notify) await send(notify, { method: 'POST' })
      return code
    },
  }
}
