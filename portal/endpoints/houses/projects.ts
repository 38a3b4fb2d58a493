import type { CondoTourRecord, GroupbuyRecord, OfferRecord, RedPacketRecord } from '@/api/records/offer'
import { enrollsOf } from '../../answers/enrolls'
import { houseCard, houseOf, housePage, plansOf } from '../../answers/houses'
import { byPlace } from '../../answers/titles'
import { houses, type FloorPlan, type House } from '../../city/houses'
import {
  activities,
  groupbuys,
  hasEnded,
  redPackets,
  tours,
  type Groupbuy,
  type RedPacket,
  type Tour,
} from '../../city/offers'
import { commentsOn } from '../../city/talk'
import { get, list, timeOf, type Db, type Endpoints } from '../../core'
import { groupbuyEnrolments, tourEnrolments } from '../../office/leads'

/** A project passes a filter on floor plans when one of its plans does. */
const ofPlans = (read: (plan: FloorPlan) => unknown) => (house: House, db: Db) => plansOf(db, house).map(read)

const rooms = ofPlans((plan) => plan.shi)
const areas = ofPlans((plan) => plan.mj)
const totals = ofPlans((plan) => (Number(plan.mj) * Number(plan.dj)) / 10_000 || undefined)

const groupbuy = (row: Groupbuy, db: Db): GroupbuyRecord => ({
  ...row,
  is_end: hasEnded(row),
  enrolls: enrollsOf(
    db,
    row,
    groupbuyEnrolments.all(db).filter((lead) => lead.house_groupbuy_id === row.id),
  ),
  house: houseOf(db, row.house_id),
})

const tour = (row: Tour, db: Db): CondoTourRecord => ({
  ...row,
  house: houseOf(db, row.house_id),
  enrolls: enrollsOf(
    db,
    row,
    tourEnrolments.all(db).filter((lead) => lead.condo_tour_id === row.id),
  ),
  houses: row.house_ids.flatMap((id) => houseOf(db, id) ?? []),
})

function redPacket(row: RedPacket, db: Db): RedPacketRecord {
  const house = houseOf(db, row.house_id)
  return { ...row, house_title: house?.title, user: house?.user }
}

const runningFirst = { fields: { is_end: (offer: OfferRecord) => Number(hasEnded(offer)) }, order: 'is_end.asc' }

/** New-home projects and their offers. */
export const projects: Endpoints = {
  'GET houses/list': list(houses, {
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
      type_zj: totals,
    },
    order: 'pinned.desc',
    view: houseCard,
  }),
  'GET houses/get': get(houses, { view: housePage }),

  'GET houses/groupbuy/list': list(groupbuys, { ...runningFirst, view: groupbuy }),
  'GET houses/groupbuy/get': get(groupbuys, { view: groupbuy }),
  'GET condo-tour/list': list(tours, { ...runningFirst, view: tour }),
  'GET condo-tour/get': get(tours, { view: tour }),
  'GET red-packet/list': list(redPackets, { ...runningFirst, view: redPacket }),
  'GET red-packet/get': get(redPackets, { view: redPacket }),
  'GET houses/activity': (context) =>
    activities.all(context).filter((activity) => activity.house_id === Number(context.query.id) && !hasEnded(activity)),
}
