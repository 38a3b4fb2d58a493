/*
 * Builds the answers for projects and their floor plans. `houseCard` joins a project with its
 * titles, area range and running offers; `housePage` extends that card with plans, advisers and
 * what the current user has booked, subscribed to or bookmarked. `floorPlanPage` goes the other
 * way and embeds the project's card in a plan. `status` and the cards also serve other modules,
 * such as those for rooms and moments.
 */
import type { HouseRecord, HouseTypeRecord } from '@/api/records/house'
import type { OfferRecord } from '@/api/records/offer'
import { draws } from '../city/campaigns'
import { floorPlans, houses, type FloorPlan, type House } from '../city/houses'
import { isBookmarked } from '../city/marks'
import { activities, groupbuys, hasEnded, redPackets, tours } from '../city/offers'
import { commentsOn } from '../city/questions-and-comments'
import { selections } from '../city/selections'
import type { Context, Db, Sent, Table } from '../core'
import { appointments, projectSubscriptions, type Lead } from '../office/leads'
import { optionsOf } from '../settings/categories'
import { personOf } from './people'
import { byPlace, labels, labelsOf, placeTitles, titles } from './titles'

/** For the `fields` of a list: filtering projects by location and price. */
export const byPlaceAndPrice = {
  ...byPlace,
  // 0 and 1 mean that there is no price, and match no price range.
  dj: ({ dj }: Pick<House, 'dj'>) => (Number(dj) > 1 ? dj : undefined),
}

/** The fields by which lists of projects can be filtered, besides the location and the price. */
export const PROJECT_FILTERS = [
  'id',
  'title',
  'user_id',
  'cate_type',
  'cate_status',
  'tslp',
  'house_lottery_state',
] as const

/**
 * Accepts anything with a `cate_status`, so projects, floor plans and buildings share one set of
 * titles and colours. An unknown key gives an empty title and no colour.
 */
export function status({ cate_status }: { cate_status: string }) {
  const option = optionsOf('cate_status').find(({ key }) => key === cate_status)
  return { cate_status_title: option?.title ?? '', cate_status_color: option?.color }
}

export const plansOf = (db: Db, house: House) => floorPlans.all(db).filter((plan) => plan.house_id === house.id)

/**
 * Passed straight to `map` by its callers, which also hands over the index. An optional second
 * parameter would receive that number.
 */
export const floorPlanCard = (plan: FloorPlan): Sent<HouseTypeRecord> => ({
  ...plan,
  ...status(plan),
  ...titles(plan, { shi: 'shi', ting: 'ting', wei: 'wei' }),
  ...labels(plan, { hxts: 'hxts' }),
})

export function houseCard(house: House, db: Db): Sent<HouseRecord> {
  const areas = plansOf(db, house).map((plan) => Number(plan.mj))
  // Selects this project's offers that have not ended. It is generic, so each of the four offer
  // tables keeps its own record type.
  const running = <T extends OfferRecord>(offers: Table<T>) =>
    offers.all(db).filter((offer) => offer.house_id === house.id && !hasEnded(offer))
  // The area range is only added if there are plans, because `Math.min()` of nothing is Infinity.
  // Plans of 89 and 120 give `min_mj` 89 and `max_mj` 120; without plans the spread of `false`
  // adds no fields.
  return {
    ...house,
    ...status(house),
    ...placeTitles(house),
    ...titles(house, {
      house_lottery_state: 'house_lottery',
      office_type: 'office_type',
      office_level: 'xieziloujibie',
      shop_type: 'shop_type',
    }),
    ...labels(house, { tslp: 'tslp', zxcd: 'zxcd', jzlb: 'jianzhuleixing', shop_hy: 'shop_hy' }),
    cate_type_title: labelsOf('cate_type', house.cate_type).map(({ key, title }) => ({ key, title })),
    ...(areas.length > 0 && { min_mj: Math.min(...areas), max_mj: Math.max(...areas) }),
    user: personOf(db, house.user_id),
    origin_user_id: null,
    comments_count: commentsOn(db, 'houses', house.id).length,
    houses_activities: running(activities),
    houses_groupbuys: running(groupbuys),
    condo_tours: running(tours),
    red_packets: running(redPackets),
  }
}

/** Returns the card of a project, or null if there is no such project. */
export function houseOf(db: Db, id: unknown): Sent<HouseRecord> | null {
  const house = houses.find(db, id)
  return house ? houseCard(house, db) : null
}

export function housePage(house: House, context: Context): Sent<HouseRecord> {
  const plans = plansOf(context, house).map(floorPlanCard)
  // These are the bookings of all users. The page passes on only their ids, so that names and
  // phone numbers of other people stay out of it.
  const viewings = appointments.all(context).filter((row) => row.object_type === 'houses' && row.object_id === house.id)
  // When nobody is logged in, the id is undefined and matches no lead that has a user id.
  const isOwn = ({ user_id }: Lead) => user_id === context.user?.id
  // Advisers whose account can't be found are skipped, since `flatMap` drops the empty array.
  // Selections are reduced to three fields and disappear once they have ended.
  return {
    ...houseCard(house, context),
    houses_types: plans,
    zlhx: plans.filter((plan) => plan.zlhx),
    advisers: house.adviser_ids.flatMap((id) => personOf(context, id) ?? []),
    compute_relation_count: {
      count_photos: house.num_photo ?? 0,
      count_videos: house.num_video ?? 0,
      count_panos: house.num_pano ?? 0,
    },
    choose_rooms: selections
      .all(context)
      .filter((selection) => selection.house_id === house.id && !hasEnded(selection))
      .map(({ id, title, discount }) => ({ id, title, discount })),
    lottery_activities: draws.all(context).filter(({ house_ids }) => house_ids.includes(house.id)),
    is_bookmark: isBookmarked(context, 'houses', house.id),
    appointments: viewings.map(({ id }) => ({ id })),
    my_appoinment: viewings.some(isOwn),
    is_subscribe: projectSubscriptions.all(context).some((row) => row.house_id === house.id && isOwn(row)),
  }
}

export function floorPlanPage(plan: FloorPlan, db: Db): Sent<HouseTypeRecord> {
  const house = houseOf(db, plan.house_id)
  // A plan has no type of its own here: it shows the first type of its project, or undefined if
  // the project is missing or has none.
  return { ...floorPlanCard(plan), house, cate_type_title: house?.cate_type_title?.[0]?.title }
}
