import type { Id } from '@/api'
import { router, usePage, type Given, type Query, type QueryInput } from '@/runtime'
import { askAndPost } from '@/utils'
import { openToEdit } from '@/utils/edited-record'
import { listCore, type ListCore, type ListOptions } from './list-core'
import { listData } from './list-data'
import { refetchRow } from './refetch'

type Remover = (id: Id) => Promise<unknown>

interface Editable {
  id: Id
  title?: string
}

interface NumberedListPage<Item> extends ListCore<Item> {
  /**
   * The path of the page on which the user edits a row. The name `exitPath` is misleading. The default is the path of
   * the list, with "/show" instead of "/list".
   */
  exitPath?: string
  /** The API function that deletes a row, given the row's id. */
  delFun?: Remover
  /** The query parameters with which the edit page opens. */
  urlQuery: QueryInput
  /**
   * Opens the page on which the user edits a row or creates a new one. The name `exitOperat` is misleading. To edit a
   * row, pass the row: it is refetched first. To create one, pass nothing, or the page's title and initial values.
   */
  exitOperat(row?: Item | Given): Promise<unknown>
  /** Asks the user whether to delete the row, deletes it with `delFun`, and reloads the visible page of the list. */
  delOperat(row: Item): Promise<void>
}

/**
 * Creates the state and methods of a list in the member area, such as the user's own listings. The list shows one page
 * of rows at a time, and the user can edit and delete the rows.
 */
export function pageListMixin<Item extends Editable>(own: ListOptions<NumberedListPage<Item>>): NumberedListPage<Item> {
  const host = usePage()
  const fields: ListOptions<NumberedListPage<Item>> = {
    isPage: true,
    urlQuery: {},

    async exitOperat(row = {}) {
      const page = { path: state.exitPath ?? host.route.path.replace('/list', '/show'), query: state.urlQuery }
      return 'id' in row ? openToEdit(() => refetchRow(state, row), page) : router.push({ ...page, given: row })
    },

    async delOperat(row) {
      const { delFun } = state
      if (!delFun) throw new Error(`${host.route.path} names no delFun`)
      const deleted = await askAndPost({
        ask: { title: '确认信息', content: `是否确定删除${row.title ?? ''}数据？`, confirmColor: '#DD2222' },
        post: () => delFun(row.id),
        done: '删除成功！',
        failed: (reason) => reason || '删除失败！',
      })
      if (!deleted) return
      const rest = state.list.filter(({ id }) => id !== row.id)
      // The user has opened another page of the list meanwhile, which does not contain the deleted row. Nothing has to
      // be removed.
      if (rest.length === state.list.length) return
      state.list = rest
      if (!rest.length && state.page > 1) state.page--
      // The user has deleted a row. Reload the visible page of the list, because the first row of the next page now
      // belongs to this page. Otherwise a user who goes on to the next page would never see that row.
      await listData(state, true)
    },

    ...own,
  }
  const state: NumberedListPage<Item> = listCore(fields, start)

  function start(query: Query) {
    if (query.entrust_id) state.filterDefaultParams.entrust_id = query.entrust_id
    return state.loadMore()
  }

  return state
}
