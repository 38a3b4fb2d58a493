/** Converts the server's nested tables of rooms to a flat list of floors. */
import type { RoomRecord, RoomTableRecord } from '@/api/records/room'
import type { HallBuildRecord } from '@/api/records/selection'
import { phrase } from '@/utils'
import { unitName } from './room'

export interface Floor {
  title: string
  /** The building and the unit, if the list contains several. */
  place?: string
  rooms: RoomRecord[]
}

/** Returns the floors in ascending order: objects sort integer keys, so floor 10 comes after floor 2. */
export const tableFloors = (table: RoomTableRecord | undefined): Floor[] =>
  Object.values(table?.units ?? {})
    .flatMap(({ floors }) => Object.values(floors ?? {}))
    .map(({ title, rooms }) => ({ title, rooms: Object.values(rooms ?? {}).filter(({ id }) => Number(id)) }))
    .filter(({ rooms }) => rooms.length)

export const hallFloors = (buildings: readonly HallBuildRecord[], withPlace: boolean): Floor[] =>
  buildings.flatMap(({ title, build: units }) =>
    (units ?? []).flatMap(({ num_unit, unit: floors }) =>
      (floors ?? []).map(({ num_floor, fanghao }) => ({
        title: phrase`${num_floor}层`,
        place: withPlace ? [title, unitName(num_unit)].join('') : undefined,
        rooms: fanghao ?? [],
      })),
    ),
  )
