/**
 * Passes a record to the page with the form that edits it. The record itself is stored on the phone, and the page's URL
 * only contains its id.
 */
import { watch } from 'vue'
import type { Id } from '@/api'
import { hideLoading, resolveRoute, router, showLoading, showModal, showToast, stack } from '@/runtime'
import type { Given, Page, PageRoute, QueryInput } from '@/runtime'
import { getStore, removeStore, setStore } from '@/store/stored'

const keyOf = (path: string, id: unknown) => `${path}/${id}`

/** Returns the storage key of the record that a page edits; undefined for other pages. */
export const editKey = ({ path, query, meta }: Pick<PageRoute, 'path' | 'query' | 'meta'>) =>
  meta.recordForm && query.id ? keyOf(path, query.id) : undefined

type Read<Record> = () => Promise<Record | undefined>

/** The functions that refetch the stored records from the server, by storage key. */
const readersByKey = new Map<string, Read<{ id: unknown }>>()

/**
 * Refetches a record that the user has tapped, because the record may have changed since the page loaded it. If `read`
 * finds no such record any more, shows a toast and resolves to undefined.
 */
export async function fetchCurrent<Record>(read: Read<Record>) {
  showLoading('加载中...', { mask: true })
  const now = await read().finally(hideLoading)
  if (!now) showToast('这条数据已有变动，请在新的列表中查看')
  return now
}

/** Stores a record on the phone for the page that edits it, and remembers the function that refetches the record. */
export function keepToEdit(key: string, record: { id: unknown }, read: Read<{ id: unknown }>) {
  setStore(key, record)
  readersByKey.set(key, read)
}

/** Refetches a record and opens the page that edits it. Throws if this page has no `recordForm` in its route. */
export async function openToEdit(read: Read<{ id: Id }>, page: { path: string; query?: QueryInput; given?: Given }) {
  const route = resolveRoute(page)
  // Without the option, the form would be empty, and create a second record.
  if (!route?.meta.recordForm) throw new Error(`Add \`recordForm: true\` to the row of ${page.path} in routes.ts.`)
  const record = await fetchCurrent(read)
  if (!record) return
  keepToEdit(keyOf(route.path, record.id), record, read)
  const title = route.style.navigationBarTitleText.replace(/新增|添加|发布/, '编辑')
  return router.push({ ...page, query: { ...page.query, id: record.id }, given: { title, ...page.given } })
}

/** Refetches the record that the user is editing. `key` is the storage key of the record. */
export const refetchEdited = (key: string) => readersByKey.get(key)?.()

/** Resolves to the record to edit: the stored copy or, if a logout has removed that copy, the refetched record. */
export const recordToEdit = async (key: string) => getStore<{ id: unknown }>(key) ?? (await refetchEdited(key))

/**
 * Asks the user whether to overwrite what somebody else has changed in the edited record. `labels` are those of the
 * changed fields, or undefined if the record could not be found. A hidden field has an empty label.
 */
export async function confirmOverwrite(labels?: readonly string[]): Promise<boolean> {
  if (labels?.length === 0) return true
  const visible = new Set(labels?.filter(Boolean))
  const what = visible.size ? `的${[...visible].join('、')}` : '可能'
  return showModal({ title: '温馨提示', content: `这条数据${what}已有变动，提交会覆盖这些变动，是否继续？` })
}

function removeRecordsOfClosedPages(pages: readonly Page[], before: readonly Page[]) {
  const keysOf = (each: readonly Page[]) => each.flatMap(({ route }) => editKey(route) ?? [])
  const openKeys = keysOf(pages)
  const closedKeys = keysOf(before).filter((key) => !openKeys.includes(key))
  for (const key of closedKeys) {
    void removeStore(key)
    readersByKey.delete(key)
  }
}
// Run at once. If the user immediately edits the same record again, a later removal would delete its new copy.
watch(stack, removeRecordsOfClosedPages, { flush: 'sync' })
