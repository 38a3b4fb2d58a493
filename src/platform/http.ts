import { setting } from '@/setting'
import { CATCH_UP_TIME, repeatIfAway, startTimer } from './away'

interface HttpRequest {
  url: string
  method?: 'GET' | 'POST'
  header?: Record<string, string>
  /** The request body. It is sent as JSON. */
  body?: object
  /** See `CallOptions`. */
  once?: boolean
  /** How the request uses the browser's cache. */
  cache?: RequestCache
}

export interface HttpReport {
  /** The HTTP status code; missing if there was no response. */
  statusCode?: number
  /** The response body: parsed if it is JSON, otherwise a text. */
  data?: unknown
  headers?: Headers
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

const ABORTED: HttpReport = { errMsg: 'request:fail abort' }

/**
 * Sends a request. If there is no response because the user was away, sends the request again when they return, unless
 * it is `once`.
 */
export function send({ url, method = 'GET', header, body, once = method === 'POST', cache }: HttpRequest): HttpTask {
  let controller: AbortController
  let isAborted = false

  async function exchange(): Promise<HttpReport> {
    // The request may have been aborted while the user was away.
    if (isAborted) return ABORTED
    const { signal } = (controller = new AbortController())
    const giveUp = () => controller.abort('请求超时，请稍后重试')
    const cancelTimer = startTimer(setting.networkTimeout, giveUp, { restarts: once, restartLength: CATCH_UP_TIME })
    try {
      const response = await fetch(url, {
        method,
        headers: body ? { 'Content-Type': 'application/json', ...header } : header,
        body: body && JSON.stringify(body),
        cache,
        signal,
      })
      const { status: statusCode, headers } = response
      return { statusCode, headers, data: parseBody(await response.text()), errMsg: 'request:ok' }
    } catch {
      if (isAborted) return ABORTED
      throw new Error(signal.aborted ? signal.reason : '服务器连接错误！')
    } finally {
      cancelTimer()
    }
  }

  function abort() {
    isAborted = true
    controller.abort()
  }

  const answer = once ? exchange() : repeatIfAway(exchange)
  return { report: answer.catch(({ message }: Error) => ({ errMsg: message })), abort }
}
