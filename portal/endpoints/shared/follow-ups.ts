import { titles } from '../../answers/titles'
import {
  create,
  dateIn,
  isDate,
  isIn,
  list,
  mine,
  optional,
  refuse,
  remove,
  required,
  update,
  type Context,
  type Endpoints,
  type Row,
  type Table,
} from '../../core'
import { followUps, type FollowUp } from '../../office/follow-ups'
import { isOptionOf } from './taking'

/** Creates the endpoints to list, add, edit and delete the follow-ups of those `owners` that the user may `reach`. */
export function followUpEndpoints<T extends Row>(
  path: string,
  field: 'appointment_id' | 'demand_id',
  owners: Table<T>,
  reach: (row: T, context: Context) => boolean,
): Endpoints {
  const rules = (context: Context) => ({
    intention: required('客户意向', isOptionOf('intention')),
    gjlx: required('跟进类型', isOptionOf('gjlx')),
    gjfs: required('跟进方式', isOptionOf('gjfs')),
    content: required('跟进内容'),
    date_next: optional('下次跟进时间', isDate),
    [field]: required(
      '跟进对象',
      isIn(context, owners, (owner) => reach(owner, context)),
    ),
  })
  const fill = ({ body }: Context) => ({
    date_next: dateIn(body.date_next),
    ...(body[field] ? { [field]: Number(body[field]) } : {}),
  })
  const view = (row: FollowUp) => ({ ...row, ...titles(row, { intention: 'intention', gjlx: 'gjlx', gjfs: 'gjfs' }) })
  const where = (row: FollowUp, context: Context) => {
    const owner = owners.find(context, row[field])
    return owner !== undefined && reach(owner, context)
  }
  // For appointments, everybody except advisers may change all follow-ups. Advisers, and brokers in the pool of
  // demands, may only change their own.
  const mayChange = (row: FollowUp, context: Context) =>
    where(row, context) &&
    (mine(row, context) ||
      (field === 'appointment_id' && context.me().account_type_key !== 'adviser') ||
      refuse('只能修改自己的跟进记录'))
  return {
    [`GET ${path}/follow/list`]: list(followUps, { where, by: [field], view }),
    [`POST ${path}/follow/create`]: create(followUps, { rules, fill, view }),
    [`POST ${path}/follow/update`]: update(followUps, { rules, fill, view, where: mayChange }),
    [`POST ${path}/follow/delete`]: remove(followUps, { where: mayChange }),
  }
}
