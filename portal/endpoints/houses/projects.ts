import { placesNear } from '../../answers/around'
import { recentEnrolls } from '../../answers/enrolls'
import { houseCard, housePage, plansOf } from '../../answers/houses'
import { shopCard } from '../../answers/shops'
import { byPlace } from '../../answers/titles'
import { houses, type FloorPlan, type House } from '../../city/houses'
import { dealsOf } from '../../city/prices'
import { commentsOn } from '../../city/talk'
import { users } from '../../city/users'
import { get, list, timeOf, type Context, type Db, type Endpoints, type Paging } from '../../core'

/** A project passes a filter on floor plans when one of its plans does. */
const ofPlans = (read: (plan: FloorPlan) => unknown) => (house: House, db: Db) => plansOf(db, house).map(read)

const rooms = ofPlans((plan) => plan.shi)
const areas = ofPlans((plan) => plan.mj)
const totalsInYuan = ofPlans((plan) => Number(plan.mj) * Number(plan.dj) || undefined)
const totals = ofPlans((plan) => (Number(plan.mj) * Number(plan.dj)) / 10_000 || undefined)

/** How a list of projects is searched, filtered and shown. */
export const projectPaging: Paging<House> = {
  search: ['title', 'title_alias', 'address'],
  fields: {
    ...byPlace,
    // 0 and 1 are no prices, and fall in no band.
    dj: ({ dj }) => (Number(dj) > 1 ? dj : undefined),
    pinned: ({ date_top = '' }) => Number(timeOf(date_top) > Date.now()),
    comments_count: ({ id }, db) => commentsOn(db, 'houses', id).length,
    shi: rooms,
    type_shi: rooms,
    mj: areas,
    type_mj: areas,
    zj: totals,
    type_zj: totalsInYuan,
    around_category: ({ map }, db) => placesNear(db, map).map(({ category }) => category),
    deal_count: (house) => dealsOf([house], 1).deal_count,
    deal_dj: (house) => dealsOf([house], 1).deal_dj,
    deal_mj: (house) => dealsOf([house], 1).deal_mj,
  },
  order: 'pinned.desc',
  view: houseCard,
}

/** Smart finding names a band of areas by its bare key, "90,120". */
const withAreaBand = (context: Context): Context => {
  const { type_mj } = context.query
  return type_mj ? { ...context, query: { ...context.query, type_mj: type_mj.replace(/^(?=\d)/, 'bt:') } } : context
}

const withDeals = (house: House, db: Db) => ({ ...houseCard(house, db), ...dealsOf([house], 1) })

/** New-home projects. */
export const projects: Endpoints = {
  'GET houses/list': (context) => list(houses, { ...projectPaging, view: withDeals })(withAreaBand(context)),
  'GET houses/get': get(houses, {
    view: (house, context) => ({
      ...housePage(house, context),
      advisers: house.adviser_ids.map((id) => shopCard(users.get(context, id), context)),
    }),
  }),
  'GET houses/around': get(houses, { view: ({ map }, db) => placesNear(db, map) }),
  'GET houses/enrolls': get(houses, { view: recentEnrolls }),
}
