import type { AccountTypeKey } from '@/api/records/user'
import type { RouteMeta, RouteStyle } from '@/runtime/route'

interface PageOptions {
  /** The page needs a login. A list restricts it to these account types. */
  login?: true | AccountTypeKey[]
  /** A key that the user's admin menu must contain. */
  menuKey?: string
  /** The page cannot be opened if the site has switched off this module. */
  module?: RouteMeta['module']
  /** Load the page's SEO texts. */
  seo?: true
  pullDown?: true
  /** 'own': the page renders its own header. 'none': it has no header. */
  header?: 'own' | 'none'
  bounce?: false
  /** The public path, if it differs. */
  alias?: string
  /** The page's file under `views/`, if several pages share one. By default the page's path. */
  view?: string
  /** The market of a page that exists for both. The page reads it with `useMarket()`. */
  market?: RouteMeta['market']
}

export interface PageRow {
  path: string
  aliasPath?: string
  view: string
  meta: RouteMeta
  style: RouteStyle
}

/** Creates a row of the route table. */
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
