import type { AccountTypeKey } from '@/api/records/user'
import type { RouteMeta, RouteStyle } from '@/runtime/route'

interface PageOptions {
  /** The page needs a login; a list also names the account types that may open it. */
  login?: true | AccountTypeKey[]
  /** A key that the user's admin menu must hold. */
  menuKey?: string
  /** The page closes while the site has this module switched off. */
  module?: RouteMeta['module']
  /** Load the page's SEO texts. */
  seo?: true
  pullDown?: true
  /** The page draws its own header, or has none. */
  header?: 'own' | 'none'
  bounce?: false
  /** The public path, where it differs. */
  alias?: string
  /** The file under `views/` that draws the page, where several pages share one. Else it is the page's path. */
  view?: string
  /** For a page that has a twin in the other market; it asks with `useMarket()`. */
  market?: RouteMeta['market']
}

export interface PageRow {
  path: string
  aliasPath?: string
  view: string
  meta: RouteMeta
  style: RouteStyle
}

/** One row of the route table. */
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
