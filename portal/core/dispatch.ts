/*
 * Turns the endpoint tables into one function from request to response. Each request gets its own
 * context and log entry, which the outer function and `answer` share: `answer` sets the user and
 * marks errors, and the outer function adds the final status. A matching fault decides whether the
 * handler runs before, after or instead of the simulated failure.
 */
import { codes, Refusal, refuse, Reply, reply } from './answer'
import { readBody, readQuery, type Context, type Endpoints } from './context'
import { applyFault, takeFault } from './faults'
import { log, type LogEntry } from './log'
import { pathOf, routes } from './routes'
import { refuseStranger, tokenOf, userOf } from './sessions'
import { spoil } from './spoil'
import type { Db } from './table'

/** Converts a response to JSON. Paths of pictures become absolute URLs, also inside rich text. */
export const inFull = (value: unknown, { origin }: URL) =>
  JSON.stringify(value ?? null).replace(/(?<=["'|,(])(?=\/(?:pictures|uploads|static\/images)\/)/g, () => origin)

const json = (value: unknown, url: URL, status = 200) =>
  new Response(inFull(value, url), {
    status,
    headers: { 'content-type': 'application/json', 'cache-control': 'no-store' },
  })

/** Returns the function that handles all requests: log, faults, login, endpoint, envelope. */
export function dispatcher(features: Endpoints[]) {
  const handlerOf = routes(features)

  async function answer(context: Context, entry: LogEntry): Promise<Response> {
    const { path } = entry
    const { request, url } = context
    // `pathOf` shortens only API paths, so "/api/v1.0/sale/list" differs from its "sale/list",
    // while "/uploads/a.jpg" stays equal.
    const isApi = path !== url.pathname
    const handler = handlerOf(request.method, url.pathname)
    try {
      if (!handler) {
        entry.unknown = true
        refuse('请求的接口不存在', codes.noEndpoint)
      }
      // Must come before the `me()` check, which reads this user, and inside the `try`, so that
      // the refusal of an expired token becomes an envelope.
      if (isApi) context.user = userOf(context, tokenOf(request))
      if (/^(plugin\/)?admin\//.test(path)) context.me()

      // Without `await`, the rejection of an async handler would bypass the `catch`.
      const result = await handler(context)
      if (result instanceof Response) return result
      if (!isApi) return json(result, url)
      return json((result instanceof Reply ? result : reply({ data: result ?? [] })).envelope, url)
    } catch (error) {
      entry.refused = true
      if (error instanceof Refusal) return json(error.envelope, url, isApi ? 200 : handler ? 400 : 404)
      console.error(`${request.method} ${path} failed:`, error)
      return json(
        { status: 'error', code: 5000, message: String(error), data: { message: '服务器内部错误' } },
        url,
        500,
      )
    }
  }

  return async ({ memory }: Db, request: Request): Promise<Response> => {
    const url = new URL(request.url)
    const path = pathOf(url.pathname)
    const sent = readQuery(url)
    const context: Context = {
      memory,
      request,
      url,
      query: Object.fromEntries(Object.entries(sent).map(([key, value]) => [key, String(value)])),
      body: await readBody(request),
      user: undefined,
      me: () => context.user ?? refuseStranger(tokenOf(request)),
    }

    // The body is cloned so that the log keeps what was sent, even if a handler changes
    // `context.body`.
    const entry: LogEntry = {
      method: request.method,
      path,
      query: sent,
      body: structuredClone(context.body),
      status: 0,
    }
    if (/^\/(api\/|system_setting\.json)/.test(url.pathname)) log(context).push(entry)

    // "*" is offered only for API paths, so a general fault leaves uploads alone.
    const names = path === url.pathname ? [path] : [path, url.pathname, '*']
    const fault = takeFault(context, names, context.query)
    const done = fault?.done ? await answer(context, entry) : undefined
    if (fault?.late) setTimeout(() => answer(context, entry), fault.late)
    // The fault's own response wins, then the result of `done`, so the handler does not run again.
    // With only a delay, the request executes after the wait.
    const response = (fault && (await applyFault(fault))) ?? done ?? (await answer(context, entry))
    Object.assign(entry, { status: response.status, user_id: context.user?.id })
    return fault?.spoil ? spoil(response, fault.spoil, path) : response
  }
}
