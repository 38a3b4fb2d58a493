/** How a record reaches the form that edits it: it waits in the store, and the form's page has its id in the query. */
import { watch } from 'vue'
import type { Id } from '@/api'
import { hideLoading, resolveRoute, router, showLoading, showToast, stack } from '@/runtime'
import type { Given, Query, QueryInput } from '@/runtime'
import { getStore, removeStore, setStore } from '@/store/stored'

const keyOf = (path: string, id: unknown) => `${path}/${id}`

/** Where the record waits that a page edits; nothing for a page that creates one. */
export const editKey = ({ path, query }: { path: string; query: Query }) =>
  path.includes('show') && query.id ? keyOf(path, query.id) : undefined

type Read<Record> = () => Promise<Record | undefined>

/** How each record is read that is being edited. */
const readers = new Map<string, Read<{ id: unknown }>>()

/** Reads what a form will be about. What shows may be hours old, and a form asks for much before it is refused. */
export async function fetchCurrent<Record>(read: Read<Record>) {
  showLoading('加载中...', { mask: true })
  const now = await read().finally(hideLoading)
  if (!now) showToast('这条数据已有变动，请在新的列表中查看')
  return now
}

/** Keeps a record for the page that edits it, and how it is read again. */
export function keepToEdit(key: string, record: { id: unknown }, read: Read<{ id: unknown }>) {
  setStore(key, record)
  readers.set(key, read)
}

/** Opens the page that edits a record. */
export async function openToEdit(read: Read<{ id: Id }>, page: { path: string; query?: QueryInput; given?: Given }) {
  const record = await fetchCurrent(read)
  if (!record) return
  keepToEdit(keyOf(page.path, record.id), record, read)
  const title = resolveRoute(page)?.style.navigationBarTitleText.replace(/新增|添加|发布/, '编辑')
  return router.push({ ...page, query: { ...page.query, id: record.id }, given: { title, ...page.given } })
}

/** What an edited record says by now. */
export const refetchEdited = (key: string) => readers.get(key)?.()

/** The record that a form starts with. Where it waits it goes with the login, and is read anew after the next. */
export const recordToEdit = async (key: string) => getStore<{ id: unknown }>(key) ?? (await refetchEdited(key))

// A record waits no longer than its page is open.
watch(
  stack,
  (pages, before) => {
    const keysOf = (each: typeof pages) => each.flatMap(({ route }) => editKey(route) ?? [])
    const open = keysOf(pages)
    for (const key of keysOf(before).filter((each) => !open.includes(each))) {
      void removeStore(key)
      readers.delete(key)
    }
  },
  // Before the same record can be opened again.
  { flush: 'sync' },
)
