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
  exitPath?: string
  /** The API function that deletes a row. */
  delFun?: Remover
  /** The query of the edit page. */
  urlQuery: QueryInput
  /** Refetches the row, and opens its edit page. */
  exitOperat(row: Item): Promise<unknown>
  /** Opens the edit page to create a row. `given` can contain a title for the page and initial values for its form. */
  exitOperat(given?: Given): Promise<unknown>
  /** Asks the user whether to delete the row, and deletes it with `delFun`. */
  delOperat(row: Item): Promise<void>
}

/** Creates the state and methods of a list with a pager, whose rows the user can edit and delete. */
export function pageListMixin<Item extends Editable>(own: ListOptions<NumberedListPage<Item>>): NumberedListPage<Item> {
  const host = usePage()
  const fields: ListOptions<NumberedListPage<Item>> = {
    isPage: true,
    urlQuery: {},

    async exitOperat(row: Item | Given = {}) {
      const page = { path: state.exitPath ?? host.route.path.replace('/list', '/show'), query: state.urlQuery }
      return 'id' in row ? openToEdit(() => refetchRow(state, row), page) : router.push({ ...page, given: row })
    },

    async delOperat(row) {
      const { delFun } = state
      if (!delFun) throw new Error(`${host.route.path} names no delFun`)
      const deleted = await askAndPost({
        ask: { title: '确认信息', content: `是否确定删除${row.title ?? ''}数据？` },
        post: () => delFun(row.id),
        done: '删除成功！',
        failed: (reason) => reason || '删除失败！',
      })
      if (!deleted) return
      const rest = state.list.filter(({ id }) => id !== row.id)
      const hasLeftPage = rest.length === state.list.length
      if (hasLeftPage) return
      state.list = rest
      if (!rest.length && state.page > 1) state.page--
      // The first row of the next page has moved to this page. Without a reload, the user would never see it.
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
