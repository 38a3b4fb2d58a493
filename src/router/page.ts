import type { AccountTypeKey } from '@/api/records/user'
import type { RouteMeta, RouteStyle } from '@/runtime/route'

interface PageOptions {
  /**
   * Who can open the page. If this is true, all logged-in users can. If it is an array of account types, only logged-in
   * users with one of these types can. By default, the page needs no login.
   */
  login?: true | AccountTypeKey[]
  /**
   * The server sends each logged-in user a menu of the pages that they may use. Only users whose menu contains this
   * key, such as "applyCollectList", can open the page.
   */
  menuKey?: string
  /** The module to which the page belongs. If the site has switched off the module, the page cannot be opened. */
  module?: RouteMeta['module']
  /** The app loads SEO texts for this page, such as its title and keywords for search engines. */
  seo?: true
  pullDown?: true
  /**
   * 'own': the page renders its own header. 'none': the page has no header. By default, the app renders a title bar.
   */
  header?: 'own' | 'none'
  bounce?: false
  /**
   * The path for public links and the address bar, if it differs from the page's path, for example "/login" for
   * "/main/login".
   */
  alias?: string
  /**
   * The path of the page's component under `views/`. Only needed if several pages share a component. The default is the
   * page's own path.
   */
  view?: string
  /**
   * The market of the page: 'sales' (resale) or 'rents' (rental). Only for pages that exist once for each market. The
   * page's component reads the market with `useMarket()`.
   */
  market?: RouteMeta['market']
}

export interface PageRow {
  path: string
  aliasPath?: string
  view: string
  meta: RouteMeta
  style: RouteStyle
}

/** Creates an entry of the route table. */
export function page(path: string, title: string, options: PageOptions = {}): PageRow {
  const { login, menuKey, module, seo, pullDown, header, bounce, alias, market, view = path } = options
  return {
    path,
    aliasPath: alias,
    view,
    meta: { rules: !!login, group: login === true ? undefined : login, menuKey, module, set_seo: seo, market },
    style: {
      navigationBarTitleText: title,
      enablePullDownRefresh: pullDown,
      navigationStyle: header === 'own' ? 'custom' : undefined,
      titleNView: header === 'none' ? false : undefined,
      bounce: bounce === false ? 'none' : undefined,
    },
  }
}
