/** Requests to any server. A test or a native shell may put a transport of its own in the browser's place. */

type Transport = (request: Request) => Promise<Response>

const browser: Transport = request => fetch(request)
let transport = browser

export function useTransport(other: Transport | null): void {
  transport = other ?? browser
}

/** Rejects when no answer comes; every status is an answer. */
export function send(address: string, init: RequestInit): Promise<Response> {
  return transport(new Request(address, init))
}

interface Transfer {
  headers?: Record<string, string>
  signal?: AbortSignal
}

interface UploadAnswer {
  /** 0 when no answer came. */
  status: number
  text: string
}

/** Sends a multipart form. */
export async function upload(address: string, form: FormData, transfer: Transfer): Promise<UploadAnswer> {
  try {
    const response = await send(address, { method: 'POST', body: form, ...transfer })
    return { status: response.status, text: await response.text() }
  } catch {
    return { status: 0, text: '' }
  }
}

interface DownloadAnswer {
  status: number
  file: Blob | null
}

/** Fetches a file, telling how far it is; an unknown size is told as 0. */
export async function download(
  address: string,
  transfer: Transfer & {
    method?: 'POST'
    onStart?: () => void
    onProgress?: (done: number, total: number) => void
  } = {},
): Promise<DownloadAnswer> {
  try {
    const response = await send(address, {
      method: transfer.method,
      headers: transfer.headers,
      signal: transfer.signal,
    })
    transfer.onStart?.()
    if (response.status !== 200) return { status: response.status, file: null }
    const total = Number(response.headers.get('content-length')) || 0
    const type = response.headers.get('content-type') ?? ''
    const parts: BlobPart[] = []
    const reader = response.body?.getReader()
    let done = 0
    for (let part = await reader?.read(); part && !part.done; part = await reader?.read()) {
      parts.push(part.value as BlobPart)
      done += part.value.length
      transfer.onProgress?.(done, total)
    }
    return { status: 200, file: new Blob(parts, { type }) }
  } catch {
    return { status: 0, file: null }
  }
}
