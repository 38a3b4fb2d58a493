import { EventEmitter, once } from 'node:events'
import { setTimeout as sleep } from 'node:timers/promises'
import type { Envelope } from './answer'
import type { Spoiling } from './spoil'
import { state, type Db } from './table'

/** A simulated failure of the next responses on a path. With only `delay` or `hold` they are normal, but late. */
export interface Fault {
  /** An API path such as "sale/list", or a URL path such as "/system_setting.json". "*" is the whole API. */
  path: string
  /** Paths that "*" does not include. */
  except?: string[]
  /** Only requests whose query has these values, such as `{ page: 2 }`. */
  query?: Record<string, string | number>
  /** How often the fault occurs. By default, always. */
  times?: number
  /** In milliseconds. */
  delay?: number
  /** By how many milliseconds the delay decreases with each request, so that responses arrive in reverse order. */
  easing?: number
  /** Holds the responses until the path is released. */
  hold?: boolean
  /** The HTTP status. */
  status?: number
  /** An object is sent as JSON, a string as a page. An empty string is an empty body. */
  body?: unknown
  /** Refuses the request with this code, and with `message` or `data`. */
  code?: number
  message?: string
  data?: unknown
  /** Closes the connection without a response. */
  drop?: boolean
  /** Executes the request first, so that only its response fails. */
  done?: boolean
  /** Executes the request so many milliseconds after its arrival, like a server behind a gateway that has timed out. */
  late?: number
  /** Sends the normal response, but damages its fields in this way. */
  spoil?: Spoiling
}

/** Newest first. */
export const faults = state((): Fault[] => [])

/** Returns the fault that applies to this request, if any, and counts its use. */
export function takeFault(db: Db, paths: string[], query: Record<string, unknown>): Fault | undefined {
  const fault = faults(db).find(
    (fault) =>
      fault.times !== 0 &&
      paths.includes(fault.path) &&
      !fault.except?.some((path) => paths.includes(path)) &&
      Object.entries(fault.query ?? {}).every(([key, value]) => query[key] === String(value)),
  )
  if (!fault) return undefined
  if (fault.times) fault.times--
  if (!fault.easing) return fault
  const now = { ...fault }
  fault.delay = Math.max(0, (fault.delay ?? 0) - fault.easing)
  return now
}

const releases = new EventEmitter().setMaxListeners(0)

/** Sends the responses that are held on a path, and holds no further ones. */
export function release(db: Db, path: unknown) {
  for (const fault of faults(db)) if (fault.path === path) fault.hold = false
  releases.emit('release')
}

/** Waits until the fault's delay and hold are over. Resolves to the response that replaces the normal one, if any. */
export async function applyFault(fault: Fault): Promise<Response | undefined> {
  const { status, body, code, message, data } = fault
  if (fault.delay) await sleep(fault.delay, undefined, { ref: false })
  while (fault.hold) await once(releases, 'release')
  if (fault.drop) return Response.error()
  if (typeof body === 'string') return new Response(body || null, { status, headers: { 'content-type': 'text/html' } })
  if (body !== undefined) return Response.json(body, { status })
  if (!status && !code && !message) return undefined

  const reason = message ?? '服务器开小差了'
  const refusal: Envelope = { status: 'error', code: code ?? 5000, message: reason, data: data ?? { message: reason } }
  return Response.json(refusal, { status })
}
