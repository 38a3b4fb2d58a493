import { setting } from '@/setting'

interface HttpRequest {
  url: string
  method?: 'GET' | 'POST'
  header?: Record<string, string>
  /** The request body. It is sent as JSON. */
  body?: object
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

export function send({ url, method = 'GET', header, body }: HttpRequest): HttpTask {
  const controller = new AbortController()
  const timer = setTimeout(() => controller.abort('请求超时，请稍后重试'), setting.networkTimeout)

  async function exchange(): Promise<HttpReport> {
    try {
      const response = await fetch(url, {
        method,
        headers: body ? { 'Content-Type': 'application/json', ...header } : header,
        body: body && JSON.stringify(body),
        signal: controller.signal,
      })
      return { statusCode: response.status, data: parseBody(await response.text()), errMsg: 'request:ok' }
    } catch {
      return { errMsg: controller.signal.aborted ? controller.signal.reason : '服务器连接错误！' }
    } finally {
      clearTimeout(timer)
    }
  }

  return { report: exchange(), abort: () => controller.abort('request:fail abort') }
}
