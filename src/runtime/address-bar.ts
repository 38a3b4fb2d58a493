import { watch } from 'vue'
import { closeTopmost, currentViewer, leavePage, router, stack } from './navigation'
import type { Viewer } from './page'
import { addressOf, type Location } from './route'

/** The maximum time to wait for `history.go()` to take effect, in milliseconds. */
const TRAVEL_TIME = 1000

const browserIndex = (): number => history.state?.depth ?? 0
/**
 * The app keeps one entry in the browser's history for each page in its page stack. Returns how many entries the
 * browser is ahead of the page stack, usually 0. When the app closes a page, the result is 1 until the browser has gone
 * back too. When the user taps the browser's back button, the result is -1 until the app has closed the page too.
 */
const surplus = () => browserIndex() - (stack.value.length - 1)

/**
 * Returns the user who was logged in while the page in the address bar was open. The browser's history stores this user
 * together with the page's data. After a reload, or when the browser's forward button opens the page again, somebody
 * else may be logged in. The app does not show them this data.
 */
export const ownerInBar = (): Viewer => history.state?.viewer

/**
 * Returns the page whose URL the address bar shows, with the data that the previous page has passed to it (`given`).
 * Leaves out this data if another user was logged in at that time.
 */
export const locationInBar = (): Location => ({
  path: location.pathname + location.search,
  given: [undefined, currentViewer()].includes(ownerInBar()) ? history.state?.given : undefined,
})

/** Keeps one browser history entry for each open page, and handles the browser's back and forward buttons. */
export function followInAddressBar() {
  let arrived: (() => void) | undefined
  let queue = Promise.resolve()

  /** Moves the browser by `steps` history entries. Resolves to false if the browser does not move in time. */
  async function travel(steps: number) {
    const moved = await new Promise<boolean>((resolve) => {
      arrived = () => resolve(true)
      setTimeout(resolve, TRAVEL_TIME, false)
      history.go(steps)
    })
    arrived = undefined
    return moved
  }

  async function mirror() {
    // Go back in the browser's history by one entry for each page that was closed. Then check again, because the user
    // may have closed more pages meanwhile.
    while (surplus() > 0) if (!(await travel(-surplus()))) break
    const from = Math.min(browserIndex(), stack.value.length - 1)
    stack.value.forEach(({ route, viewer }, depth) => {
      if (depth < from) return
      const address = addressOf(route.aliasPath ?? route.path, route.query)
      const entry = { depth, given: route.given, viewer }
      const isThere = JSON.stringify(history.state) === JSON.stringify(entry)
      if (isThere && address === location.pathname + location.search) return
      history[depth === from ? 'replaceState' : 'pushState'](entry, '', address)
    })
  }

  const follow = () => (queue = queue.then(mirror))
  watch(stack, follow, { immediate: true })

  addEventListener('popstate', async () => {
    if (arrived) return arrived()
    const steps = -surplus()
    if (steps < 0) await router.push(locationInBar())
    else if (steps > 0 && !closeTopmost()) await leavePage(steps)
    void follow()
  })
}
