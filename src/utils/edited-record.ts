/** How a record reaches the form that edits it: it waits in the store, and the form's page has its id in the query. */
import { watch } from 'vue'
import type { Id } from '@/api'
import { resolveRoute, router, stack, type Given, type Query, type QueryInput } from '@/runtime'
import { removeStore, setStore } from '@/store/stored'

const keyOf = (path: string, id: unknown) => `${path}/${id}`

/** Where the record waits that a page edits; nothing for a page that creates one. */
export const editKey = ({ path, query }: { path: string; query: Query }) =>
  path.includes('show') && query.id ? keyOf(path, query.id) : undefined

/** Opens the page that edits a record. */
export function openToEdit(record: { id: Id }, page: { path: string; query?: QueryInput; given?: Given }) {
  setStore(keyOf(page.path, record.id), record)
  const title = resolveRoute(page)?.style.navigationBarTitleText.replace('新增', '编辑')
  return router.push({ ...page, query: { ...page.query, id: record.id }, given: { title, ...page.given } })
}

/** A record waits no longer than its page is open. */
export const followEdits = () =>
  watch(
    stack,
    (pages, before) => {
      const keysOf = (each: typeof pages) => each.flatMap(({ route }) => editKey(route) ?? [])
      const open = keysOf(pages)
      for (const key of keysOf(before)) if (!open.includes(key)) void removeStore(key)
    },
    // Before the same record can be opened again.
    { flush: 'sync' },
  )
