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
import { isAppPath, isWebAddress, objParse } from './values'

type RouterMethod = 'push' | 'replace' | 'replaceAll'

export const webPage = (url: string | undefined, title?: string) =>
  ({ name: 'webviewWebview', query: { url }, given: { title } }) as const satisfies Location

/**
 * Returns the location for a URL from the server or a user: the web view for a web address, a page for "/…", otherwise
 * undefined. `title` is the web view's title: the text that the user has tapped, never one from somebody's post.
 */
export function locationOf(
  url: unknown,
  title?: string,
  query?: Query,
): (Exclude<Location, string> & { query: Query }) | undefined {
  if (isWebAddress(url)) return webPage(url, title)
  if (!isAppPath(url)) return undefined
  const [path = '', search] = url.split(/\?(.*)/s)
  return { path, query: { ...Object.fromEntries(new URLSearchParams(search)), ...query } }
}

/** Opens a node of a server menu. Its URL may contain the page title, because the site's editors write these menus. */
export function openMenuNode({ url, title, url_params }: MenuNodeRecord, method: RouterMethod = 'push') {
  const location = locationOf(url, title || '菜单跳转', objParse(url_params))
  if (location)
    void router[method]({ ...location, given: { title: rawQuery(location.query).title, ...location.given } })
}

/** Replaces every value "[name]" with the source's field of that name. */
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

/** Opens the target of a card or a pushed item: its own link, or the route `name` with its id or with `query`. */
export function pushUrl(
  item?: PushResourceRecord,
  name?: RouteName | '',
  query: QueryInput = {},
  method: RouterMethod = 'push',
) {
  if (!item) return
  logClick(item)
  const location =
    item.url && item.url !== '/'
      ? locationOf(item.url, item.title || '外部链接')
      : item.id && name && { name, query: Object.keys(query).length ? fillQuery(query, item) : { id: item.id } }
  if (location) void router[method](location)
}

/** Marks the page that lies `steps` below, so that it refetches its data when it is shown again. */
export function markForReload(page: Page, steps = 1, hasNewRecord = false) {
  const target = stack.value[stack.value.indexOf(page) - steps]
  if (target) Object.assign(target, { isReLoad: true, hasNewRecord: hasNewRecord || target.hasNewRecord })
}

/**
 * Goes back from a page and marks the target page for a refetch. If the user has opened other pages above it meanwhile,
 * they stay open.
 */
export function backPage(page: Page, steps = 1) {
  if (page.closed || !(steps > 0)) return
  markForReload(page, steps)
  if (page === currentPage()) void router.back(steps)
  else closeUnder(page, steps)
}

/**
 * Resolves to whether a user is logged in. A visitor gets false and is sent to the login, after agreeing to `question`
 * if there is one. The login leads back to this page, where they have to tap again.
 */
export async function requireLogin(question?: ModalOptions): Promise<boolean> {
  const users = useUsersStore()
  if (users.getLogin) return true
  const asker = currentPage()
  await waitWithTimeout(users.actionSilentLogin())
  // The user has left the page meanwhile.
  if (currentPage() !== asker) return false
  if (users.getLogin) return true
  if (!question || (await showModal(question))) void askLogin()
  return false
}
