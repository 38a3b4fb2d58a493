/*
 * Answers the lists and pages of new-home projects and exports `projectPaging`, the options of
 * such lists. The main list applies two filters: `projectPaging` tests fields of the project,
 * stored or computed, and `hasWantedPlan` tests its floor plans. Deal figures from `dealsOf` serve
 * both as fields of the query and as part of the answer.
 */
import { placesNear } from '../../answers/around'
import { recentEnrolls } from '../../answers/enrolls'
import { byPlaceAndPrice, houseCard, housePage, plansOf, PROJECT_FILTERS } from '../../answers/houses'
import { shopCard } from '../../answers/shops'
import { houses, type FloorPlan, type House } from '../../city/houses'
import { dealsOf } from '../../city/prices'
import { commentsOn } from '../../city/questions-and-comments'
import { users } from '../../city/users'
import {
  get,
  list,
  select,
  timeOf,
  type Context,
  type Db,
  type Endpoints,
  type Paging,
  type Selection,
} from '../../core'
import { ranked } from '../../office/placements'
import { projectTops } from '../../office/teams'

/**
 * An area of 100 at a price of 15000 gives 1500000. A missing or zero factor gives NaN or 0, and
 * both become undefined, so such a plan has no total rather than a total of 0.
 */
const totalOf = ({ mj, dj }: FloorPlan) => Number(mj) * Number(dj) || undefined
/**
 * Turns 1500000 into 150. NaN stands in for a missing total, so that the division and `||` end in
 * undefined again.
 */
const inTenThousands = (plan: FloorPlan) => (totalOf(plan) ?? NaN) / 10_000 || undefined

/** The fields of a floor plan for the filter bar, and with "type_" for smart finding. */
const planFields = {
  // The same value is offered under both names, except for the total: `zj` is in units of 10,000,
  // `type_zj` is the full amount.
  shi: ({ shi }) => shi,
  type_shi: ({ shi }) => shi,
  mj: ({ mj }) => mj,
  type_mj: ({ mj }) => mj,
  zj: inTenThousands,
  type_zj: totalOf,
} satisfies Selection<FloorPlan>['fields']

/** Whether one of the project's floor plans matches all filters for floor plans. */
function hasWantedPlan(house: House, context: Context) {
  // Picks out only the keys that belong to floor plans, so filters meant for the project aren't
  // applied to its plans.
  const asked = Object.fromEntries(Object.keys(planFields).map((key) => [key, context.query[key]]))
  // Smart finding sends a range of areas without an operator: "90,120".
  const query = { ...asked, type_mj: asked.type_mj?.replace(/^(?=\d)/, 'bt:') }
  // Without this test, a project that has no floor plans would vanish even from an unfiltered
  // list.
  const isAsked = Object.values(query).some(Boolean)
  // One plan has to meet all filters at once: a small plan with the wanted `shi` and a large one
  // with the wanted area don't add up to a match.
  return !isAsked || select({ ...context, query }, plansOf(context, house), { fields: planFields }).length > 0
}

/** The options of project lists: search, filters, order and cards. */
export const projectPaging: Paging<House> = {
  by: PROJECT_FILTERS,
  search: ['title', 'title_alias', 'address'],
  fields: {
    ...byPlaceAndPrice,
    // 1 while `date_top` lies in the future, otherwise 0, so the default order drops a project
    // back by itself once the time has passed.
    pinned: ({ date_top = '' }) => Number(timeOf(date_top) > Date.now()),
    comments_count: ({ id }, db) => commentsOn(db, 'houses', id).length,
    around_category: ({ map }, db) => placesNear(db, map).map(({ category }) => category),
    deal_count: (house) => dealsOf([house], 1).deal_count,
    deal_dj: (house) => dealsOf([house], 1).deal_dj,
    deal_mj: (house) => dealsOf([house], 1).deal_mj,
  },
  order: 'pinned.desc',
  view: houseCard,
}

const withDeals = (house: House, db: Db) => ({ ...houseCard(house, db), ...dealsOf([house], 1) })

/** New-home projects. */
export const projects: Endpoints = {
  'GET houses/list': list(houses, { ...projectPaging, where: hasWantedPlan, view: withDeals }),
  'GET houses/get': get(houses, {
    // Only the placements of this project take part in the ranking; those of other projects don't
    // move an adviser here.
    view: (house, context) => ({
      ...housePage(house, context),
      advisers: ranked(
        house.adviser_ids.map((id) => users.get(context, id)),
        projectTops.all(context).filter(({ house_id }) => house_id === house.id),
      ).map((adviser) => shopCard(adviser, context)),
    }),
  }),
  'GET houses/around': get(houses, { view: ({ map }, db) => placesNear(db, map) }),
  'GET houses/enrolls': get(houses, { view: recentEnrolls }),
}
