/*
 * Lets tests run app code without rendering its pages or reaching a server. A test first resets
 * the shared state and replaces `fetch`; from then on, each request waits in a list until the test
 * answers it. Page behaviours run inside a small Vue app that renders nothing, so a test can read
 * their state directly.
 */
import { createPinia, setActivePinia } from 'pinia'
import { vi } from 'vitest'
import { createApp } from 'vue'
import { routeTable } from '@/router/routes'
import { hideLoading, hideToast, resolveRoute, type Location } from '@/runtime'
import type { RouteName } from '@/runtime'
import { installRoutes } from '@/runtime/navigation'
import { overlays } from '@/runtime/overlays'
import { Page, pageKey } from '@/runtime/page'

export interface Exchange {
  /** The URL after "api/". */
  url: string
  authorization?: string
  body?: unknown
  /** Sends the response. With the status 0, breaks the connection instead. */
  answer(body: unknown, status?: number): Promise<void>
}

/**
 * A timer fires only after the pending promise callbacks have run, so code awaiting a response has
 * usually continued by then.
 */
export const settle = () => new Promise<void>((resolve) => setTimeout(resolve, 1))

export const success = (data: unknown, meta?: object) => ({ status: 'success', code: 0, data, meta })
export const refusal = (code: number, data: unknown = null) => ({ status: 'error', code, data })

export const toast = () => overlays.toast?.title

/** Resets the app, without rendering pages. Returns a list of its requests, whose responses the test has to send. */
export function standInServer(): Exchange[] {
  setActivePinia(createPinia())
  localStorage.clear()
  hideToast()
  hideLoading()
  overlays.waits = []
  const records = Object.entries(routeTable).map(([name, row]) => ({ ...row, name: name as RouteName, component: {} }))
  installRoutes(records, { before: async () => true, after() {} })

  // The caller holds this same array, so later requests appear in it in the order they were sent.
  const exchanges: Exchange[] = []
  vi.stubGlobal(
    'fetch',
    (url: string, { headers, body, signal }: RequestInit) =>
      new Promise((resolve, reject) => {
        signal?.addEventListener('abort', reject)
        exchanges.push({
          url: url.replace(`${location.origin}/api/`, ''),
          authorization: (headers as Record<string, string> | undefined)?.Authorization,
          body: body && JSON.parse(body as string),
          async answer(answer, status = 200) {
            // After this rejection, the `resolve` below has no effect, because a promise settles
            // only once.
            if (!status) reject(new TypeError('Failed to fetch'))
            // A string is sent unchanged, so `answer('<html>')` gives a body that is not JSON.
            resolve({ status, text: async () => (typeof answer === 'string' ? answer : JSON.stringify(answer)) })
            await settle()
          },
        })
      }),
  )
  return exchanges
}

export const pageAt = (location: Location) => new Page(resolveRoute(location)!)

/** Runs a mixin on a page without content. Returns the mixin's state. */
export function takeOn<State>(address: string, behaviour: () => State, host = pageAt(address)): State {
  let state!: State
  const setup = () => {
    state = behaviour()
    return () => null
  }
  // Mounting calls `setup` synchronously, so `state` is set before it is returned.
  createApp({ setup }).provide(pageKey, host).mount(document.createElement('div'))
  return state
}
