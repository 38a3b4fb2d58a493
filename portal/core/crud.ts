import { reply } from './answer'
import type { Context, Handler } from './context'
import { daysAgo } from './dates'
import { paged, type Paging } from './list'
import type { Row, Table } from './table'
import { validate, type Rules } from './validate'

interface Reach<T> {
  /** The rows that this endpoint may see or touch; the others do not exist for it. */
  where?: (row: T, context: Context) => boolean
  view?: Paging<T>['view']
}

interface Writing<T> extends Reach<T> {
  rules?: Rules | ((context: Context) => Rules)
  /** Fields that the portal sets itself, over those posted. It may also refuse. */
  fill?: (context: Context) => Partial<T>
  message?: string
}

/** For `where`: the rows of whoever is logged in. */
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

/** The row of the query's `id`. */
export const get =
  <T extends Row>(table: Table<T>, how: Reach<T> = {}): Handler =>
  (context) =>
    shown(context, table.get(context, context.query.id, reachable(context, how)), how)

/** Keeps what was posted as a new row, with its sender as `user_id` (0 for a visitor). */
export const create =
  <T extends Row>(table: Table<T>, how: Omit<Writing<T>, 'where'> & { login?: boolean } = {}): Handler =>
  (context) => {
    if (how.login) context.me()
    validate(context.body, rulesOf(context, how))
    const fields = { ...context.body, user_id: context.user?.id ?? 0, ...how.fill?.(context) }
    const row = table.insert(context, fields as unknown as T)
    return reply({ message: how.message ?? '提交成功', data: shown(context, row, how) })
  }

/** Writes what was posted over the row of the posted `id`. The rules see the row as it would become. */
export const update =
  <T extends Row>(table: Table<T>, how: Writing<T> = {}): Handler =>
  (context) => {
    const { id, user_id: _owner, ...posted } = context.body
    const row = table.get(context, id, reachable(context, how))
    validate({ ...row, ...posted }, rulesOf(context, how))
    Object.assign(row, posted, { updated_at: daysAgo(0) }, how.fill?.(context))
    return reply({ message: how.message ?? '修改成功', data: shown(context, row, how) })
  }

/** Deletes the rows of `id` (one, or a list), posted or in the query. */
export const remove =
  <T extends Row>(table: Table<T>, how: Pick<Writing<T>, 'where' | 'message'> = {}): Handler =>
  (context) => {
    const ids = String(context.body.id ?? context.query.id ?? '').split(',')
    const rows = ids.map((id) => table.get(context, id, reachable(context, how)))
    for (const row of rows) table.remove(context, row)
    return reply({ message: how.message ?? '删除成功' })
  }
