import { defineAsyncComponent, h, type Component } from 'vue'
import { whenIdle, type RouteName, type RouteRecord } from '@/runtime'
import { installRoutes } from '@/runtime/navigation'
import { followUsers } from '@/store/session'
import { guards } from './guard'
import type { PageRow } from './page'
import { routeTable } from './routes'

export { mayOpen } from './guard'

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
/** What draws each page that has been asked for, by its path under `views/`. */
const pages = new Map<string, Component>()

/** Even code that has arrived takes `import()` a frame to hand over, so a page that was preloaded stands here itself. */
function pageAt(view: string): Component {
  const known = pages.get(view)
  if (known) return known
  const page = defineAsyncComponent({
    loader: () => views.load(view),
    loadingComponent: views.loading,
    errorComponent: views.failed,
  })
  pages.set(view, page)
  return page
}

export function installRouter(appViews: Views, moreRoutes: Record<string, PageRow> = {}) {
  views = appViews
  const records = Object.entries({ ...routeTable, ...moreRoutes }).map(([name, { view, ...row }]): RouteRecord => ({
    ...row,
    name: name as RouteName,
    get component() {
      const page = pageAt(view)
      return () => h(views.boundary, () => h(page))
    },
  }))
  installRoutes(records, guards)
  followUsers()
}

/** Fetches the code of a page that the user is likely to open next, once the phone has nothing else to do. */
export function preloadPage(name: RouteName) {
  const { view } = routeTable[name]
  const keep = (component: Component) => pages.set(view, component)
  whenIdle(() => void views.load(view).then(keep, () => {}))
}
