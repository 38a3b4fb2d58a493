import { EventEmitter, once } from 'node:events'
import { setTimeout as sleep } from 'node:timers/promises'
import type { Envelope } from './answer'
import type { Spoiling } from './spoil'
import { state, type Db } from './table'

/** How the next answers on a path go wrong. With `delay` or `hold` alone they are the usual ones, late. */
export interface Fault {
  /** An API path such as "sale/list", or an address such as "/system_setting.json"; "*" is the whole API. */
  path: string
  /** The paths that "*" spares. */
  except?: string[]
  /** Only requests whose query has these values, such as `{ page: 2 }`. */
  query?: Record<string, string | number>
  /** How often; always when not given. */
  times?: number
  /** In milliseconds. */
  delay?: number
  /** Every answer comes so much sooner than the one before: what was asked first is answered last. */
  easing?: number
  /** The answers wait until the path is released. */
  hold?: boolean
  /** The HTTP status. */
  status?: number
  /** A record is sent as JSON, a text as a page; the empty text is an empty body. */
  body?: unknown
  /** A refusal with this code, and with `message` as its reason or with `data`. */
  code?: number
  message?: string
  data?: unknown
  /** The connection breaks without an answer. */
  drop?: boolean
  /** The portal does at once what it is asked, and only then its answer goes wrong. */
  done?: boolean
  /** The portal does what it is asked so many milliseconds after that answer, as behind a gateway that gave up. */
  late?: number
  /** The usual answer, with its fields spoilt in this way. */
  spoil?: Spoiling
}

/** Newest first. */
export const faults = state((): Fault[] => [])

/** Uses up one turn of the fault that lies in wait for this request, if there is one. */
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

/** Lets the answers that are held on a path go, and holds no further ones. */
export function release(db: Db, path: unknown) {
  for (const fault of faults(db)) if (fault.path === path) fault.hold = false
  releases.emit('release')
}

/** Waits for the fault's delay and release, then gives what stands in for the usual answer, if anything does. */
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
