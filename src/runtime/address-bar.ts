import { watch } from 'vue'
import { closeTopmost, router, stack } from './navigation'
import { addressOf } from './route'

/** How long the browser may take to move in its history before we stop waiting for it. */
const TRAVEL_TIME = 1000

const browserDepth = (): number => history.state?.depth ?? 0
/** By how many entries the browser's history is deeper than the stack. */
const surplus = () => browserDepth() - (stack.value.length - 1)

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
    stack.value.forEach(({ route }, depth) => {
      if (depth < from) return
      const address = addressOf(route.aliasPath ?? route.path, route.query)
      if (history.state?.depth === depth && address === location.pathname + location.search) return
      history[depth === from ? 'replaceState' : 'pushState']({ depth }, '', address)
    })
  }

  const follow = () => (queue = queue.then(mirror))
  watch(stack, follow, { immediate: true })

  addEventListener('popstate', async () => {
    if (arrived) return arrived()
    const steps = -surplus()
    if (steps < 0) await router.push(location.pathname + location.search)
    else if (steps > 0 && !closeTopmost()) await router.back(steps)
    void follow()
  })
}
