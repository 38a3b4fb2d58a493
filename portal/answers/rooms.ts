/*
 * Builds the answers for buildings and their rooms. `roomTile` is the short form for lists, and
 * `roomPage` adds details, partly derived from the room's plan and floor. Both take the status
 * from `statusOf`, so that online orders count in either.
 */
import type { BuildRecord, RoomRecord } from '@/api/records/room'
import { floorsOf, type Building, type Room } from '../city/buildings'
import { cases } from '../city/cases'
import { gallery, roundTo } from '../city/sketching'
import type { Db, Sent } from '../core'
import { statusOf } from '../office/room-orders'
import { floorPlanCard, houseCard, status } from './houses'
import { roomTitles } from './titles'

/**
 * The position is the numeric status, so the order must not change.
 */
const STATUS_TITLES = ['未售', '已售', '锁房', '详情咨询']

export const unitTitle = (unit: number) => (unit ? `${unit}单元` : '')

/**
 * Unit 0 has no title and isn't counted in `unit`, but its rooms do count in `num_hushu`.
 */
export const buildingCard = (building: Building): Sent<BuildRecord> => ({
  id: building.id,
  title: building.title,
  seat: building.seat,
  cate_status: building.cate_status,
  ...status(building),
  unit: building.units.filter(Boolean).length,
  elevator: building.num_floor > 6 ? '2梯4户' : '',
  num_floor: building.num_floor,
  num_hushu: building.units.flatMap((unit) => floorsOf(building, unit).flat()).length,
  houses_types: building.plans.map(floorPlanCard),
})

/** Returns a room for lists. Rooms that have been ordered online are shown as locked. */
export const roomTile = ({ building, plan, ...room }: Room, db: Db): Sent<RoomRecord> => ({
  ...room,
  status: statusOf(db, { building, ...room }),
  ...roomTitles({ shi: plan?.shi, ting: plan?.ting, wei: plan?.wei }),
  jzmj: plan?.mj,
})

export function roomPage(room: Room, db: Db): Sent<RoomRecord> {
  const { title, num_floor, house } = room.building
  const isFiled = room.id !== cases.room.unfiled
  // `tnmj` is 81% of the plan's area, rounded to one decimal: 89 gives 720.9, then 721, then 72.1.
  // Without a plan the result is NaN, which `||` turns into undefined.
  return {
    ...roomTile(room, db),
    build: { title, num_floor, house_id: house.id, house: houseCard(house, db) },
    room_no: `${room.num_floor}${room.num_room}`,
    status_title: STATUS_TITLES[statusOf(db, room) ?? 0] ?? '',
    beian_status: Number(isFiled),
    beian_price: isFiled ? roundTo(room.price * 1.03, 10) : null,
    tnmj: Math.round(Number(room.plan?.mj) * 8.1) / 10 || undefined,
    layerheight: room.num_floor === 1 ? 3.3 : 3,
    chu_title: '1厨',
    yangtai_title: '1阳台',
    tujis: gallery('room', (room.id % 40) * 3, 3),
  }
}
