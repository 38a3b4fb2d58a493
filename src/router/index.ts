import { defineAsyncComponent, h, type Component } from 'vue'
import { whenIdle, type RouteName, type RouteRecord } from '@/runtime'
import { installRoutes } from '@/runtime/navigation'
import { followUsers } from '@/store/session'
import { guards } from './guard'
import type { PageRow } from './page'
import { routeTable } from './routes'

export { mayOpen } from './guard'

export interface Views {
  /** Loads the code of a page. */
  load(path: string): Promise<Component>
  /** Shown while a page's code is loading. */
  loading: Component
  /** Shown if a page's code could not be loaded. */
  failed: Component
  /** Wraps every page, and replaces it if it cannot be rendered. */
  boundary: Component
}

let views: Views
/** The components of requested pages, by their path under `views/`. */
const pages = new Map<string, Component>()

/** Returns the component of a page. A preloaded page is used directly, because `import()` would delay it by a frame. */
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

/** Preloads the code of a page that the user is likely to open next, when the browser is idle. */
export function preloadPage(name: RouteName) {
  const { view } = routeTable[name]
  const keep = (component: Component) => pages.set(view, component)
  whenIdle(() => void views.load(view).then(keep, () => {}))
}
