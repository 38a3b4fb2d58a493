/*
 * Lists and shows group buys, viewing tours, red packets and special-price rooms. Each kind has
 * one view function, shared by its list and its single answer, which joins the row with its
 * project and, except for red packets, with its enrolments. The first three kinds also share the
 * filter and order in `runningFirst`. Activities come out of the project's card instead.
 */
import type {
  CondoTourRecord,
  GroupbuyRecord,
  OfferRecord,
  RedPacketRecord,
  SpecialRoomRecord,
} from '@/api/records/offer'
import { enrollsOf } from '../../answers/enrolls'
import { houseCard, houseOf } from '../../answers/houses'
import { byPlace, roomTitles, titles } from '../../answers/titles'
import { houses } from '../../city/houses'
import {
  groupbuys,
  hasEnded,
  redPackets,
  specialRooms,
  tours,
  type Groupbuy,
  type RedPacket,
  type SpecialRoom,
  type Tour,
} from '../../city/offers'
import { get, list, type Db, type Endpoints, type Sent } from '../../core'
import { groupbuyEnrolments, specialEnrolments, tourEnrolments } from '../../office/leads'

const groupbuy = (row: Groupbuy, db: Db): Sent<GroupbuyRecord> => ({
  ...row,
  is_end: hasEnded(row),
  enrolls: enrollsOf(
    db,
    row,
    groupbuyEnrolments.all(db).filter((lead) => lead.house_groupbuy_id === row.id),
  ),
  house: houseOf(db, row.house_id),
})

/**
 * A tour can visit several projects besides its own `house_id`. Ids without a project are dropped
 * from `houses`: with three ids and one unknown, two projects remain.
 */
const tour = (row: Tour, db: Db): Sent<CondoTourRecord> => ({
  ...row,
  house: houseOf(db, row.house_id),
  enrolls: enrollsOf(
    db,
    row,
    tourEnrolments.all(db).filter((lead) => lead.condo_tour_id === row.id),
    row.house_ids,
  ),
  houses: row.house_ids.flatMap((id) => houseOf(db, id) ?? []),
})

/**
 * Takes just the title and the user from the project; both are undefined if it isn't found.
 */
function redPacket(row: RedPacket, db: Db): Sent<RedPacketRecord> {
  const house = houseOf(db, row.house_id)
  return { ...row, house_title: house?.title, user: house?.user }
}

function specialRoom(row: SpecialRoom, db: Db): Sent<SpecialRoomRecord> {
  const house = houseOf(db, row.house_id)
  // Reservations carry a name, a phone number and an identity card number, so `enrolls` is cut
  // down to the user ids below.
  const reservations = specialEnrolments.all(db).filter((lead) => lead.house_special_id === row.id)
  return {
    ...row,
    ...roomTitles(row),
    ...titles(row, { cx: 'cx', zxcd: 'zxcd' }),
    house,
    house_title: house?.title,
    enrolls: reservations.map(({ user_id }) => ({ user_id })),
  }
}

/**
 * `is_end` is 0 for a running offer and 1 for an ended one, so ascending order puts the running
 * ones first. The views may send it as a boolean; this number is for filtering and sorting.
 */
const runningFirst = {
  by: ['house_id'],
  fields: { is_end: (offer: OfferRecord) => Number(hasEnded(offer)) },
  order: 'is_end.asc',
} as const

/** Group buys, viewing tours, red packets, activities and special prices. */
export const offers: Endpoints = {
  'GET houses/groupbuy/list': list(groupbuys, { ...runningFirst, view: groupbuy }),
  'GET houses/groupbuy/get': get(groupbuys, { view: groupbuy }),
  'GET condo-tour/list': list(tours, { ...runningFirst, view: tour }),
  'GET condo-tour/get': get(tours, { view: tour }),
  'GET red-packet/list': list(redPackets, { ...runningFirst, view: redPacket }),
  'GET red-packet/get': get(redPackets, { view: redPacket }),
  'GET houses/activity': get(houses, {
    // Builds the whole card and keeps only its four lists of offers, so they look the same here as
    // on the card.
    view(house, db) {
      const { houses_activities, houses_groupbuys, condo_tours, red_packets } = houseCard(house, db)
      return { houses_activities, houses_groupbuys, condo_tours, red_packets }
    },
  }),
  'GET houses/special/list': list(specialRooms, {
    by: ['id', 'house_id', 'zj', 'mj', 'shi'],
    fields: { region: (room, db) => byPlace.region(houses.get(db, room.house_id)) },
    view: specialRoom,
  }),
  'GET houses/special/get': get(specialRooms, { view: specialRoom }),
}
