import { setting } from '@/setting'

interface HttpRequest {
  url: string
  method?: 'GET' | 'POST'
  header?: Record<string, string>
  /** The request body. It is sent as JSON. */
  body?: object
  /** Set for a GET that must not be repeated: see `CallOptions`. */
  once?: boolean
}

export interface HttpReport {
  /** The HTTP status code; missing if there was no response. */
  statusCode?: number
  /** The response body: parsed if it is JSON, otherwise a text. */
  data?: unknown
  errMsg: string
}

export interface HttpTask {
  /** Resolves to the outcome of the request. Never rejects: a failed request has its reason in `errMsg`. */
  report: Promise<HttpReport>
  abort(): void
}

export function parseBody(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** When the user last returned to the app, as a value of `performance.now()`. */
let returnedAt = -1
document.addEventListener('visibilitychange', () => {
  if (!document.hidden) returnedAt = performance.now()
})

async function whenAppVisible() {
  if (!document.hidden) return
  await new Promise((resolve) => document.addEventListener('visibilitychange', resolve, { once: true }))
}

/**
 * Sends a request. If there is no response to a GET because the app was in the background, sends the GET again when the
 * user returns.
 */
export function send({ url, method = 'GET', header, body, once }: HttpRequest): HttpTask {
  let controller: AbortController
  let isAborted = false

  async function exchange(): Promise<HttpReport> {
    const { signal } = (controller = new AbortController())
    const timer = setTimeout(() => controller.abort('请求超时，请稍后重试'), setting.networkTimeout)
    try {
      const response = await fetch(url, {
        method,
        headers: body ? { 'Content-Type': 'application/json', ...header } : header,
        body: body && JSON.stringify(body),
        signal,
      })
      return { statusCode: response.status, data: parseBody(await response.text()), errMsg: 'request:ok' }
    } catch {
      return { errMsg: signal.aborted ? signal.reason : '服务器连接错误！' }
    } finally {
      clearTimeout(timer)
    }
  }

  async function exchangeWithRetry(): Promise<HttpReport> {
    const sentAt = performance.now()
    const report = await exchange()
    // Phones break the connections of an app in the background. The app may notice this only after the user's return.
    const wasInBackground = document.hidden || returnedAt > sentAt
    if (report.statusCode || !wasInBackground || method === 'POST' || once) return report
    await whenAppVisible()
    return isAborted ? report : exchangeWithRetry()
  }

  function abort() {
    isAborted = true
    controller.abort('request:fail abort')
  }

  return { report: exchangeWithRetry(), abort }
}
