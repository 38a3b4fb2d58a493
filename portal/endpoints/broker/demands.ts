import { communityLabels } from '../../answers/profile'
import { placeTitles, roomTitles } from '../../answers/titles'
import { communities } from '../../city/communities'
import { markets, type Market } from '../../city/listings'
import { users } from '../../city/users'
import {
  choicesIn,
  create,
  isAmount,
  isIn,
  isPhone,
  isPositive,
  keysIn,
  list,
  maxLength,
  mine,
  optional,
  required,
  update,
  type Context,
  type Db,
  type Endpoints,
} from '../../core'
import { demands, ENTRUST_STATES, entrustments, type Demand, type Entrustment } from '../../office/owners'
import { followUpEndpoints } from '../shared/follow-ups'
import { inBothMarkets } from '../shared/taking'

const isBroker = ({ me }: Context) => me().account_type_key === 'agent'

function demandEndpoints(path: string, market: Market): Endpoints {
  const own = (row: Demand, context: Context) => row.object_type === market && mine(row, context)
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
    ...followUpEndpoints(`admin/${path}/demand`, 'demand_id', demands, pooled),
  }
}

function entrustEndpoints(path: string, market: Market): Endpoints {
  const isOffered = (row: Entrustment, context: Context) =>
    isBroker(context) && [0, context.me().id].includes(row.accept_id || row.be_entrust_id)
  const view = (row: Entrustment, db: Db) => {
    const listing = markets[market].all(db).find(({ entrust_id }) => entrust_id === row.id)
    return {
      ...row,
      ...roomTitles(row),
      entrust_title: ENTRUST_STATES[row.entrust],
      [path]: listing && { id: listing.id },
    }
  }

  return {
    [`GET admin/${path}/entrust/list`]: list(entrustments, {
      where: (row, context) => row.object_type === market && (mine(row, context) || isOffered(row, context)),
      view,
    }),
    [`POST admin/${path}/entrust/create`]: create(entrustments, {
      rules: (context) => ({
        title: required('标题'),
        mj: required('面积', isPositive),
        zj: optional('售价', isAmount),
        czj: optional('租金', isAmount),
        fd_name: required('联系人'),
        fd_phone: required('手机', isPhone),
        ...(Number(context.body.be_entrust_id) > 0 && { be_entrust_id: required('经纪人', isIn(context, users)) }),
      }),
      fill: ({ body }) => ({
        ...choicesIn(body, 'shi', 'ting', 'wei', 'chu', 'yangtai'),
        object_type: market,
        entrust: '0',
        accept_id: 0,
        be_entrust_id: Number(body.be_entrust_id ?? 0),
      }),
      view,
    }),
  }
}

/** Homes wanted, and homes entrusted to brokers. */
export const demandsAndEntrustments: Endpoints = {
  ...inBothMarkets(demandEndpoints),
  ...inBothMarkets(entrustEndpoints),
}
