import { watch } from 'vue'
import { closeTopmost, currentViewer, leavePage, router, stack } from './navigation'
import type { Viewer } from './page'
import { addressOf, type Location } from './route'

/** How long the browser may take to move in its history before we stop waiting for it. */
const TRAVEL_TIME = 1000

const browserDepth = (): number => history.state?.depth ?? 0
/** By how many entries the browser's history is deeper than the stack. */
const surplus = () => browserDepth() - (stack.value.length - 1)

/** Whose page the browser stands on: a reload, or the forward button, can bring it to another user. */
export const ownerInBar = (): Viewer => history.state?.viewer

/** The page that the browser stands on. What its opener gave it has outlived a reload, for its owner alone. */
export const locationInBar = (): Location => ({
  path: location.pathname + location.search,
  given: [undefined, currentViewer()].includes(ownerInBar()) ? history.state?.given : undefined,
})

/** Keeps one entry of the browser's history per open page, and turns its back and forward buttons into navigation. */
export function followInAddressBar() {
  let arrived: (() => void) | undefined
  let queue = Promise.resolve()

  /** Tells whether the browser did move. */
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
    // More pages may close while the browser travels.
    while (surplus() > 0) if (!(await travel(-surplus()))) break
    const from = Math.min(browserDepth(), stack.value.length - 1)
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
