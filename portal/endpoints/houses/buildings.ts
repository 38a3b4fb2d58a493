/** A project's sand table and its price tables by room. */
import type { BuildUnitRecord, RoomTableRecord } from '@/api/records/room'
import { buildingCard, roomPage, roomTile, unitTitle } from '../../answers/rooms'
import { buildingOf, buildingsOf, floorsOf, roomOf, ROOMS_A_FLOOR, type Room } from '../../city/buildings'
import { houses } from '../../city/houses'
import { times, type Context, type Db, type Endpoints } from '../../core'

/**
 * Takes an unknown `id` because the routes read it from different query fields, `house_id` and
 * `id`.
 */
const ofProject = (db: Db, id: unknown) => buildingsOf(db, houses.get(db, id))

/** Returns a floor's rooms by slot. All floors have the same slots; an empty one has the id 0. */
const slotsOf = (rooms: Room[], db: Db) =>
  Object.fromEntries(
    times(ROOMS_A_FLOOR, (slot) => [slot, rooms[slot - 1] ? roomTile(rooms[slot - 1]!, db) : { id: 0 }]),
  )

/**
 * Returns nested records keyed by unit, floor and slot, so `units[2].floors[5].rooms[3]` is slot 3
 * on floor 5 of unit 2.
 */
function roomTable(context: Context): RoomTableRecord {
  const { build_id, unit: wanted } = context.query
  const building = buildingOf(context, build_id)
  // Floors are numbered by position from 1: index 4 becomes key 5 with the title 5层.
  const floors = (unit: number) =>
    floorsOf(building, unit).map((rooms, index) => [
      index + 1,
      { title: `${index + 1}层`, rooms: slotsOf(rooms, context) },
    ])
  // Without `unit` in the query all units are returned. A number the building doesn't have gives
  // an empty `units` object.
  const units = building.units
    .filter((unit) => !wanted || unit === Number(wanted))
    .map((unit) => [unit, { title: unitTitle(unit), floors: Object.fromEntries(floors(unit)) }])
  return { id: building.id, title: building.title, units: Object.fromEntries(units) }
}

/**
 * The units route gives one row per unit, so a building with units 1 and 2 appears twice with the
 * same id, told apart by `unit`.
 */
export const buildings: Endpoints = {
  'GET houses/build/list': (context) => ofProject(context, context.query.house_id).map(buildingCard),
  'GET houses/build/units': (context) =>
    ofProject(context, context.query.id).flatMap(({ id, title, units }) =>
      units.map((unit): BuildUnitRecord => ({ id, title: title + unitTitle(unit), unit })),
    ),
  'GET houses/room/status': roomTable,
  'GET houses/room/get': (context) => roomPage(roomOf(context, context.query.id), context),
}
