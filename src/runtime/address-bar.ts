import { watch } from 'vue'
import { closeTopmost, currentViewer, leavePage, router, stack } from './navigation'
import type { Viewer } from './page'
import { addressOf, type Location } from './route'

/** The maximum time to wait for `history.go()` to take effect, in milliseconds. */
const TRAVEL_TIME = 1000

/** The position of the browser in its history, which has one entry for each page in the page stack. */
const browserIndex = (): number => history.state?.depth ?? 0
const topIndex = () => stack.value.length - 1

/** Returns the user who was logged in when the page in the address bar was opened. */
export const ownerInBar = (): Viewer => history.state?.viewer

/** Returns the page in the address bar, with the data that the previous page has passed to it (`given`). */
export function locationInBar(): Location {
  // Do not pass `given` on to another user, because it may contain personal data. For example, the browser's forward
  // button can reopen a page after a logout.
  const isOfOtherUser = ownerInBar() !== undefined && ownerInBar() !== currentViewer()
  return { path: location.pathname + location.search, given: isOfOtherUser ? undefined : history.state?.given }
}

/** Updates the browser's history when pages open or close, and handles the browser's back and forward buttons. */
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
    // If pages have closed, go back in the browser's history. More pages may close meanwhile, so check again.
    while (browserIndex() > topIndex()) {
      const hasMoved = await travel(topIndex() - browserIndex())
      if (!hasMoved) break
    }
    const from = Math.min(browserIndex(), topIndex())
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
    const stepsBack = topIndex() - browserIndex()
    if (stepsBack < 0) await router.push(locationInBar())
    else if (stepsBack > 0 && !closeTopmost()) await leavePage(stepsBack)
    void follow()
  })
}
