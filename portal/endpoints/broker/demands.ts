/*
 * Builds the same set of demand endpoints for each market. Both markets share one table, and
 * object_type keeps their rows apart. The author of a demand lists, changes and deletes it, while
 * brokers read it through the public list and attach follow-ups to it.
 */
import { communityLabels } from '../../answers/profile'
import { placeTitles, roomTitles } from '../../answers/titles'
import { communities } from '../../city/communities'
import { type Market } from '../../city/listings'
import {
  choicesIn,
  create,
  isAmount,
  isIn,
  isPhone,
  keysIn,
  list,
  maxLength,
  mine,
  optional,
  remove,
  required,
  update,
  type Context,
  type Db,
  type Endpoints,
} from '../../core'
import { demands, type Demand } from '../../office/owners'
import { followUpEndpoints } from '../shared/follow-ups'
import { inBothMarkets } from '../shared/taking'

const isBroker = ({ me }: Context) => me().account_type_key === 'agent'

function demandEndpoints(path: string, market: Market): Endpoints {
  const own = (row: Demand, context: Context) => row.object_type === market && mine(row, context)
  // Ignores who wrote the demand: any broker account passes as long as the market matches. The
  // public list and the follow-ups both use this test, whereas update and delete use the stricter
  // one above.
  const pooled = (row: Demand, context: Context) => row.object_type === market && isBroker(context)
  const view = (row: Demand, db: Db) => ({
    ...row,
    ...roomTitles(row),
    ...placeTitles(row),
    community_title: communityLabels(db, row.community_id),
    ...(market === 'rents' && { zj_unit_title: '元/月' }),
  })
  const rules = (db: Db) => ({
    community_id: required('意向小区', isIn(db, communities)),
    zj: optional('预算', isAmount),
    mj: optional('建筑面积', isAmount),
    xingming: required('联系人', maxLength(5)),
    phone: required('联系电话', isPhone),
  })
  // The market comes from the route, not from the form. Both row tests compare object_type with
  // it, so a demand stored without it would appear in neither list.
  const fill = ({ body }: Context) => ({
    ...choicesIn(body, 'shi', 'ting'),
    object_type: market,
    community_id: keysIn(body.community_id),
  })

  return {
    [`GET admin/${path}/demand/list`]: list(demands, { where: own, view }),
    [`GET admin/${path}/demand/list-public`]: list(demands, { where: pooled, search: ['xingming', 'phone'], view }),
    [`POST admin/${path}/demand/create`]: create(demands, { rules, fill, view }),
    [`POST admin/${path}/demand/update`]: update(demands, { rules, fill, view, where: own }),
    [`POST admin/${path}/demand/delete`]: remove(demands, { where: own }),
    ...followUpEndpoints(`admin/${path}/demand`, 'demand_id', demands, pooled),
  }
}

/** The homes that users want to buy or rent. */
export const wanted: Endpoints = inBothMarkets(demandEndpoints)
