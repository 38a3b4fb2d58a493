import { defineAsyncComponent, h, type Component } from 'vue'
import { whenIdle, type RouteName, type RouteRecord } from '@/runtime'
import { installRoutes } from '@/runtime/navigation'
import { followUsers } from '@/store/session'
import { guards } from './guard'
import type { PageRow } from './page'
import { routeTable } from './routes'

export { mayOpen } from './guard'

export interface Views {
  /** Loads the component of a page. `path` is the component's path under `views/`. */
  load(path: string): Promise<Component>
  /** The component that is shown while the code of a page is loading. */
  loading: Component
  /** The component that is shown if the code of a page could not be loaded. */
  failed: Component
  /** The component that wraps every page. If the page cannot be rendered, the wrapper shows an error instead. */
  boundary: Component
}

let views: Views
/** The components of the pages that have been opened or preloaded, by their path under `views/`. */
const pages = new Map<string, Component>()

/** Returns the component of a page. Its code is loaded when the page opens, or earlier by `preloadPage`. */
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
    component: {
      setup() {
        const page = pageAt(view)
        return () => h(views.boundary, () => h(page))
      },
    },
  }))
  installRoutes(records, guards)
  followUsers()
}

/** Loads the code of a page if necessary. Never rejects. */
export async function loadPage(name: RouteName) {
  const { view } = routeTable[name]
  // Keep the loaded component, so that the page appears at once when the user opens it.
  if (!pages.has(view))
    await views.load(view).then(
      (component) => pages.set(view, component),
      () => {},
    )
}

/** Loads the code of a page that the user will probably open next. Waits until the browser is idle. */
export const preloadPage = (name: RouteName) => whenIdle(() => void loadPage(name))
