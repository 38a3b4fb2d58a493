import type { AccountTypeKey } from '@/api/records/user'
import type { RouteMeta, RouteStyle } from '@/runtime/route'

interface PageOptions {
  /** True if the page needs a login. An array if it also needs one of these account types. */
  login?: true | AccountTypeKey[]
  /** Only users whose admin menu contains this key, such as "applyCollectList", can open the page. */
  menuKey?: string
  /** The part of the site to which the page belongs. The site's staff can switch it off, and the page with it. */
  module?: RouteMeta['module']
  /** Whether the app loads a title and keywords for search engines. */
  seo?: true
  pullDown?: true
  /** 'own' if the page renders its own header, 'none' if it has no header. By default, the app renders a title bar. */
  header?: 'own' | 'none'
  bounce?: false
  /** A shorter path for public links and the address bar, such as "/login" for "/main/login". */
  alias?: string
  /** The path of the component under `views/`, if the page uses the component of another page. */
  view?: string
  /**
   * 'sales' (resale) or 'rents' (rental), for a page that exists once for each market. Its component reads the market
   * with `useMarket()`.
   */
  market?: RouteMeta['market']
  /** The page's form belongs to the record whose `id` is in the URL. Without an `id`, the form creates a record. */
  recordForm?: boolean
}

export interface PageRow {
  path: string
  aliasPath?: string
  view: string
  meta: RouteMeta
  style: RouteStyle
}

export function page(path: string, title: string, options: PageOptions = {}): PageRow {
  const { login, menuKey, module, seo, pullDown, header, bounce, alias, market, recordForm, view = path } = options
  return {
    path,
    aliasPath: alias,
    view,
    meta: {
      rules: !!login,
      group: login === true ? undefined : login,
      menuKey,
      module,
      set_seo: seo,
      market,
      recordForm,
    },
    style: {
      navigationBarTitleText: title,
      enablePullDownRefresh: pullDown,
      navigationStyle: header === 'own' ? 'custom' : undefined,
      titleNView: header === 'none' ? false : undefined,
      bounce: bounce === false ? 'none' : undefined,
    },
  }
}
