import { defineAsyncComponent, h, type Component } from 'vue'
import { whenIdle, type RouteName, type RouteRecord } from '@/runtime'
import { installRoutes } from '@/runtime/navigation'
import { guards } from './guard'
import type { PageRow } from './page'
import { routeTable } from './routes'

export interface Views {
  /** Fetches the code of the page with that path. */
  load(path: string): Promise<Component>
  /** Stands for a page whose code is slow to come. */
  loading: Component
  /** Stands for a page whose code could not be loaded. */
  failed: Component
  /** Stands around every page, and in its place when it cannot be drawn. */
  boundary: Component
}

let views: Views
const preloaded = new Map<string, Component>()

export function installRouter(appViews: Views, moreRoutes: Record<string, PageRow> = {}) {
  views = appViews
  const records = Object.entries({ ...routeTable, ...moreRoutes }).map(([name, { view, ...row }]): RouteRecord => {
    const lazy = defineAsyncComponent({
      loader: () => views.load(view),
      loadingComponent: views.loading,
      errorComponent: views.failed,
    })
    return {
      ...row,
      name: name as RouteName,
      // Even code that has arrived takes `import()` a frame to hand over.
      get component() {
        const page = preloaded.get(view) ?? lazy
        return () => h(views.boundary, () => h(page))
      },
    }
  })
  installRoutes(records, guards)
}

/** Fetches the code of a page that the user is likely to open next, once the phone has nothing else to do. */
export function preloadPage(name: RouteName) {
  const { view } = routeTable[name]
  const keep = (component: Component) => preloaded.set(view, component)
  whenIdle(() => void views.load(view).then(keep, () => {}))
}
