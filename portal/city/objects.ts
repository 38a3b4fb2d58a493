import { refuse, type Db, type Row, type Table } from '../core'
import { columns } from './columns'
import { communities } from './communities'
import { floorPlans, houses } from './houses'
import { rents, sales } from './listings'
import { moments } from './moments'
import { news } from './news'
import { comments, questions } from './questions-and-comments'
import { users } from './users'

/** The tables by their names in requests (`object_type` or `type`). */
const tables = new Map<unknown, Pick<Table<Row>, 'get'>>(
  Object.entries({
    houses,
    house_types: floorPlans,
    sales,
    rents,
    communities,
    users,
    news,
    questions,
    comments,
    adviser_trends: moments,
    subscribe_categories: columns,
  }),
)

/** Returns the type and the id of a record, or refuses the request if there is no such record. */
export function objectNamed(db: Db, type: unknown, id: unknown) {
  const table = tables.get(type) ?? refuse('对象类型无效')
  return { object_type: String(type), object_id: table.get(db, id).id }
}
