/*
 * Sends requests straight to a portal handler in the same process: each client turns a path, query
 * and body into a `Request`, and parses the answer as JSON unless the raw `Response` is wanted.
 */
import { createPortal } from '../../portal'
import type { AccountName } from '../../portal/city/users'
import type { Envelope } from '../../portal/core'
import { addressOf } from '../../portal/core/routes'
import { firstToken } from '../../portal/core/sessions'

const ORIGIN = 'http://portal.test'

type Fields = Record<string, unknown>

/** Creates a demo portal, and functions to send requests. Paths are API paths ("sale/list") or URLs ("/demo/reset"). */
export function openPortal() {
  const portal = createPortal()

  function client(token?: string) {
    const headers = token ? { authorization: `Bearer ${token}` } : undefined
    const send = (path: string, init: RequestInit = {}, query: Fields = {}) => {
      const pairs = Object.entries(query).map(([key, value]) => [key, String(value)])
      const search = pairs.length ? `?${new URLSearchParams(pairs)}` : ''
      // `init` comes last, so headers passed in it replace the authorization header instead of
      // joining it.
      return portal(new Request(ORIGIN + addressOf(path) + search, { headers, ...init }))
    }
    // The status is not checked, so an error response with a JSON body resolves like a success.
    const read = async <Data>(response: Promise<Response>) => (await (await response).json()) as Envelope<Data>

    return {
      /** Resolves to the `Response` itself. */
      send,
      get: <Data = Fields>(path: string, query?: Fields) => read<Data>(send(path, {}, query)),
      // `FormData` stays as it is, because `Request` must set its multipart boundary itself.
      post: <Data = Fields>(path: string, body: Fields | FormData = {}) =>
        read<Data>(send(path, { method: 'POST', body: body instanceof FormData ? body : JSON.stringify(body) })),
    }
  }

  return { ...client(), as: (account: AccountName) => client(firstToken(account)), withToken: client }
}
