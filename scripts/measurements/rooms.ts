/*
 * Measures the scroll through a generated table of 125 floors with 8 rooms each, down to the last
 * room.
 */
import { times } from '../../portal/core'
import type { App } from '../../tests/support/app'
import type { Figure } from './measurement'
import { scrollToEnd } from './scrolling'

const [FLOORS, ROOMS_A_FLOOR] = [125, 8]

export async function scrollRooms(app: App): Promise<Figure[]> {
  // Room 3 on floor 12 gets the id 123, which is unique only while room numbers stay below 10.
  const floors = times(FLOORS, (num_floor) => ({
    title: `${num_floor}层`,
    rooms: times(ROOMS_A_FLOOR, (number) => ({
      id: num_floor * 10 + number,
      num_floor,
      num_room: `0${number}`,
      status: (num_floor + number) % 4,
      cx_title: '南北',
      jzmj: 118,
      price: 26_000 + num_floor * 50,
    })),
  }))
  const data = { id: 11, title: '1#', units: { 1: { title: '1单元', floors } } }
  await app.fault({ path: 'houses/room/status', body: { status: 'success', data } })
  await app.open('/house/room?id=1')
  // Floor 125 and room 08 give the last name, 12508.
  return scrollToEnd(app, `${FLOORS}0${ROOMS_A_FLOOR}`)
}
