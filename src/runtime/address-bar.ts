import { watch } from 'vue'
import { closeTopmost, router, stack } from './navigation'
import { addressOf } from './route'

/** How long the browser may take to move in its history before we stop waiting for it. */
const TRAVEL_TIME = 1000

const browserDepth = (): number => history.state?.depth ?? 0

/** Keeps one entry of the browser's history per open page, and turns its back and forward buttons into navigation. */
export function followInAddressBar() {
  let arrived: (() => void) | undefined
  let queue = Promise.resolve()

  async function travel(steps: number) {
    await new Promise<void>((resolve) => {
      arrived = resolve
      setTimeout(resolve, TRAVEL_TIME)
      history.go(steps)
    })
    arrived = undefined
  }

  async function mirror() {
    const surplus = browserDepth() - (stack.value.length - 1)
    if (surplus > 0) await travel(-surplus)
    const from = Math.min(browserDepth(), stack.value.length - 1)
    stack.value.forEach(({ route }, depth) => {
      if (depth < from) return
      const address = addressOf(route.aliasPath ?? route.path, route.query)
      history[depth === from ? 'replaceState' : 'pushState']({ depth }, '', address)
    })
  }

  const follow = () => (queue = queue.then(mirror))
  watch(stack, follow, { immediate: true })

  addEventListener('popstate', async () => {
    if (arrived) return arrived()
    const steps = stack.value.length - 1 - browserDepth()
    if (steps < 0) await router.push(location.pathname + location.search)
    else if (steps > 0 && !closeTopmost()) await router.back(steps)
    void follow()
  })
}
