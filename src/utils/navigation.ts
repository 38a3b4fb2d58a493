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
 * Where an address from outside leads: a web address to the web view, "/…" to that page, anything else nowhere.
 * The title is what the user has tapped, for the web view; an address that stands in somebody's text has none.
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

/** Opens a node of a server menu. The site writes it itself, so it may also say what the page is called. */
export function openMenuNode({ url, title, url_params }: MenuNodeRecord, method: RouterMethod = 'push') {
  const location = locationOf(url, title || '菜单跳转', objParse(url_params))
  if (location)
    void router[method]({ ...location, given: { title: rawQuery(location.query).title, ...location.given } })
}

/** Replaces every value written as "[name]" by the source's field of that name. */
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

/** Opens what a card or a pushed item points to: its own link, else the route `name` with its id or with `query`. */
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
 * Goes back from a page and marks the page that it returns to for a reload. What the user has opened above it meanwhile
 * stays open.
 */
export function backPage(page: Page, steps = 1) {
  if (page.closed || !(steps > 0)) return
  markForReload(page, steps)
  if (page === currentPage()) void router.back(steps)
  else closeUnder(page, steps)
}

/**
 * Resolves to whether a user is logged in. A visitor gets false and is sent to the login, after agreeing to `question` if
 * there is one. The login leads back to this page, where they have to tap again.
 */
export async function requireLogin(question?: ModalOptions): Promise<boolean> {
  const users = useUsersStore()
  if (users.getLogin) return true
  const asker = currentPage()
  await waitWithTimeout(users.actionSilentLogin())
  // Nothing is done for whoever has left meanwhile, nor asked of them.
  if (currentPage() !== asker) return false
  if (users.getLogin) return true
  if (!question || (await showModal(question))) void askLogin()
  return false
}
