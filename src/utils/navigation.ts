import { api } from '@/api'
import type { MenuNodeRecord, PushResourceRecord } from '@/api/records/site'
import {
  closeUnder,
  currentPage,
  waitWithTimeout,
  router,
  showModal,
  stack,
  rawQuery,
  type Location,
  type ModalOptions,
  type Page,
  type Query,
  type QueryInput,
  type RouteName,
} from '@/runtime'
import { useUsersStore } from '@/store'
import { askLogin } from '@/store/session'
import { isAppPath, isString, isWebAddress, objParse } from './values'

type RouterMethod = 'push' | 'replace' | 'replaceAll'

export const webPage = (url: string | undefined, title?: string) =>
  ({ name: 'webviewWebview', query: { url }, given: { title } }) as const satisfies Location

/** Returns the page that a URL opens: a page of the app, or the web view with a website. */
export function locationOf(
  rawUrl: unknown,
  /** The title of the web view. Never pass another user's text: a website could then look like part of the app. */
  title?: string,
  query?: Query,
): (Exclude<Location, string> & { query: Query }) | undefined {
  const url: unknown = isString(rawUrl) ? rawUrl.trim() : undefined
  if (isWebAddress(url)) return webPage(url, title)
  if (!isAppPath(url)) return undefined
  const [path = '', search] = url.split(/\?(.*)/s)
  return { path, query: { ...Object.fromEntries(new URLSearchParams(search)), ...query } }
}

export function openMenuNode({ url, title, url_params }: MenuNodeRecord, method: RouterMethod = 'push') {
  const location = locationOf(url, title || '菜单跳转', objParse(url_params))
  if (!location) return
  // Only the site's editors can write menus. So a menu's URL may set the page's title, unlike other links.
  const titleInUrl = rawQuery(location.query).title
  void router[method]({ ...location, given: { title: titleInUrl, ...location.given } })
}

/**
 * Replaces the placeholders in a query: the value "[house_id]" becomes the value of the field `house_id` of `source`.
 */
export function fillQuery(template: QueryInput, source: object): QueryInput {
  const fill = (value: QueryInput[string]) => {
    const name = typeof value === 'string' && /^\[(.+)\]$/.exec(value)?.[1]
    return name ? ((source as QueryInput)[name] ?? '') : value
  }
  return Object.fromEntries(Object.entries(template).map(([key, value]) => [key, fill(value)]))
}

function logClick({ resource_id, inner_object_id }: PushResourceRecord) {
  if (!resource_id) return
  const log = inner_object_id ? api.postPushResourcesInnerClick : api.postPushResourcesClick
  log({ resource_id }).catch(() => {})
}

/** Returns the page that the item's own `url` opens. Some servers send "/", "#" or 0 if an item has no address. */
export const ownLocation = ({ url, title }: PushResourceRecord) =>
  isString(url) && url.trim() !== '/' ? locationOf(url, title || '外部链接') : undefined

/** Opens the `url` of an item, such as an advert. If the item has none, opens the route `name`. */
export function pushUrl(
  item?: PushResourceRecord,
  name?: RouteName | '',
  /** The query for the route. A value such as "[id]" is replaced by the item's field with this name. */
  query: QueryInput = {},
  method: RouterMethod = 'push',
) {
  if (!item) return
  logClick(item)
  const location =
    ownLocation(item) ??
    (item.id && name && { name, query: Object.keys(query).length ? fillQuery(query, item) : { id: item.id } })
  if (location) void router[method](location)
}

/** Makes the page that is `steps` below `page` refetch its data when the user returns to it. */
export function markForReload(page: Page, steps = 1, hasNewRecord = false) {
  stack.value[stack.value.indexOf(page) - steps]?.refetchWhenShown(hasNewRecord ? 'added' : 'posted')
}

/** Closes `page` and the `steps - 1` pages below it. The page that the user returns to refetches its data. */
export function backPage(page: Page, steps = 1) {
  if (page.closed || !(steps > 0)) return
  markForReload(page, steps)
  if (page === currentPage()) return void router.back(steps)
  // The user has already opened other pages on top of `page`, for example during a slow request. Keep those pages open.
  closeUnder(page, steps)
}

/** Resolves to true if the user is logged in and still on the page. Opens the login page if they are not logged in. */
export async function requireLogin(question?: ModalOptions): Promise<boolean> {
  const users = useUsersStore()
  if (users.getLogin) return true
  const asker = currentPage()
  await waitWithTimeout(users.actionSilentLogin())
  // If the user has left the page meanwhile, the caller must not continue, even if the user is logged in now.
  if (currentPage() !== asker) return false
  if (users.getLogin) return true
  if (!question || (await showModal(question))) void askLogin()
  return false
}
