import { reply } from './answer'
import type { Context, Handler } from './context'
import { daysAgo } from './dates'
import { paged, type Paging } from './list'
import type { Row, Table } from './table'
import { validate, type Rules } from './validate'

interface Reach<T> {
  /** Selects the rows that the endpoint may read or change. It treats all others as missing. */
  where?: (row: T, context: Context) => boolean
  view?: Paging<T>['view']
}

interface Writing<T> extends Reach<T> {
  rules?: Rules | ((context: Context) => Rules)
  /** Returns fields that the portal sets itself. They override the posted ones. May also refuse the request. */
  fill?: (context: Context) => Partial<T>
  message?: string
}

/** For `where`: selects the rows of the logged-in user. */
export const mine = (row: { user_id?: number }, context: Context) => row.user_id === context.me().id

const reachable =
  <T>(context: Context, { where }: Reach<T>) =>
  (row: T) =>
    where?.(row, context) ?? true

const rulesOf = <T>(context: Context, { rules = {} }: Writing<T>) =>
  typeof rules === 'function' ? rules(context) : rules

const shown = <T>(context: Context, row: T, { view }: Reach<T>) => view?.(row, context) ?? row

export const list =
  <T extends Row>(table: Table<T>, how: Reach<T> & Paging<T> = {}): Handler =>
  (context) =>
    paged(context, table.all(context).filter(reachable(context, how)), how)

/** Creates a handler that returns the row with the query's `id`. */
export const get =
  <T extends Row>(table: Table<T>, how: Reach<T> = {}): Handler =>
  (context) =>
    shown(context, table.get(context, context.query.id, reachable(context, how)), how)

/** Creates a handler that stores the posted fields as a new row. `user_id` is the sender, or 0 for a visitor. */
export const create =
  <T extends Row>(table: Table<T>, how: Omit<Writing<T>, 'where'> & { login?: boolean } = {}): Handler =>
  (context) => {
    if (how.login) context.me()
    validate(context.body, rulesOf(context, how))
    const fields = { ...context.body, user_id: context.user?.id ?? 0, ...how.fill?.(context) }
    const row = table.insert(context, fields as unknown as T)
    return reply({ message: how.message ?? '提交成功', data: shown(context, row, how) })
  }

/** Creates a handler that updates the row with the posted `id`. The rules check the row with the changes. */
export const update =
  <T extends Row>(table: Table<T>, how: Writing<T> = {}): Handler =>
  (context) => {
    const { id, user_id: _owner, ...posted } = context.body
    const row = table.get(context, id, reachable(context, how))
    validate({ ...row, ...posted }, rulesOf(context, how))
    Object.assign(row, posted, { updated_at: daysAgo(0) }, how.fill?.(context))
    return reply({ message: how.message ?? '修改成功', data: shown(context, row, how) })
  }

/** Creates a handler that deletes one or several rows. Their `id` is in the body or in the query. */
export const remove =
  <T extends Row>(table: Table<T>, how: Pick<Writing<T>, 'where' | 'message'> = {}): Handler =>
  (context) => {
    const ids = String(context.body.id ?? context.query.id ?? '').split(',')
    const rows = ids.map((id) => table.get(context, id, reachable(context, how)))
    for (const row of rows) table.remove(context, row)
    return reply({ message: how.message ?? '删除成功' })
  }
