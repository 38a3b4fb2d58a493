/** The projects' buildings and rooms. There are thousands of rooms, so they are generated on demand from their ids. */
import { random, refuse, codes, times, type Db } from '../core'
import { SEATS } from '../pictures/site-plan'
import { cases } from './cases'
import { floorPlans, houses, type FloorPlan, type House } from './houses'
import { inTurn, keyOf, roundTo } from './sketching'

export interface Building {
  id: number
  house: House
  title: string
  seat: number[]
  cate_status: string
  /** The numbers of its units, or [0] if it has a single stairwell. */
  units: number[]
  num_floor: number
  plans: FloorPlan[]
}

export interface Room {
  id: number
  building: Building
  plan?: FloorPlan
  num_unit: number
  num_floor: number
  num_room: string
  status: number | null
  cx_title: string
  price: number
}

export const ROOMS_A_FLOOR = 4

/** Returns a project's buildings. Project 7 has the ids 71, 72 and so on. The last one is not on the sand table yet. */
export function buildingsOf(db: Db, house: House): Building[] {
  const plans = floorPlans.all(db).filter((plan) => plan.house_id === house.id)
  return times(house.id === cases.house.plain ? 0 : SEATS.length + 1, (number) => ({
    id: house.id * 10 + number,
    house,
    title: `${number}#`,
    seat: SEATS[number - 1] ?? [0, 120],
    cate_status: keyOf('cate_status', number === 4 ? '售罄' : number > 5 ? '待售' : '在售'),
    units: number > 5 ? [0] : [1, 2],
    num_floor: number > 5 ? 6 : 11,
    plans: plans.filter((_, index) => index !== number % 4),
  }))
}

const gone = (model: string, id: unknown) => refuse(`No query results for model [${model}] ${id}`, codes.noRecord)

export function buildingOf(db: Db, id: unknown): Building {
  const house = houses.find(db, Math.floor(Number(id) / 10))
  return (house && buildingsOf(db, house).find((building) => building.id === Number(id))) ?? gone('HouseBuild', id)
}

const FIRST_STATUSES = new Map<number, number | null>([
  [cases.room.unsold, null],
  [cases.room.sold, 1],
  [cases.room.locked, 2],
  [cases.room.onRequest, 3],
  [cases.room.unfiled, 0],
  [cases.room.unknownStatus, 9],
  [cases.room.withDeposit, 0],
  [cases.room.ordered, 0],
  [cases.room.inside, 0],
  [cases.room.insideSold, 1],
  [cases.room.limited, 0],
])

/** Generates a room. Room 3 on floor 12 of unit 2 in building 71 has the id 71_2_12_3. */
function room(building: Building, num_unit: number, num_floor: number, number: number): Room {
  const id = building.id * 10_000 + num_unit * 1000 + num_floor * 10 + number
  const drawn = random(`room ${id}`).pick([0, 0, 0, 0, 0, 0, 0, 1, 1, 1, 2, 3])
  const usual = building.cate_status === keyOf('cate_status', '售罄') ? 1 : drawn
  const level = Number(building.house.dj) > 1 ? Number(building.house.dj) : 21_000
  return {
    id,
    building,
    plan: inTurn(building.plans, number),
    num_unit,
    num_floor,
    num_room: `0${number}`,
    status: FIRST_STATUSES.has(id) ? FIRST_STATUSES.get(id)! : usual,
    cx_title: inTurn(['南北', '南', '南', '东南'], number),
    price: roundTo(level * (0.96 + num_floor * 0.006 + (number % 3) * 0.004), 50),
  }
}

/** Returns the rooms of a unit by floor. The ground floor has one room less, because of the lobby. */
export const floorsOf = (building: Building, unit: number) =>
  times(building.num_floor, (floor) =>
    times(floor > 1 ? ROOMS_A_FLOOR : ROOMS_A_FLOOR - 1, (number) => room(building, unit, floor, number)),
  )

export function roomOf(db: Db, id: unknown): Room {
  const building = buildingOf(db, Math.floor(Number(id) / 10_000))
  const rooms = building.units.flatMap((unit) => floorsOf(building, unit).flat())
  return rooms.find((each) => each.id === Number(id)) ?? gone('HouseRoom', id)
}
