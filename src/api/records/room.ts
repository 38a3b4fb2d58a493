/** The buildings of a project and the homes in them. */
import type { Id, Numeric } from '../types'
import type { HouseRecord, HouseTypeRecord } from './house'
import type { Picture, Rooms } from './parts'

export interface BuildRecord {
  id: number
  title: string
  /** The position of the building's marker on the site plan: [x, y] in pixels of the original picture. */
  seat?: Numeric[]
  cate_status?: Numeric
  cate_status_title?: string
  cate_status_color?: string
  /** The number of units in the building. Each unit has its own entrance. */
  unit?: Numeric
  /** The number of storeys of the building. */
  num_floor?: Numeric
  /** The number of homes in the building. */
  num_hushu?: Numeric
  /** The lifts of the building, as text. */
  elevator?: string
  houses_types?: HouseTypeRecord[]
}

/** A unit of a building: a part with its own entrance. `id` is the id of the building. */
export interface BuildUnitRecord {
  id: Id
  title: string
  unit?: Numeric
}

/** A home, office or shop in a building. The server calls each of them a room. */
export interface RoomRecord extends Rooms {
  /** The id of the home. 0 or empty means that there is no home at this position of the floor. */
  id: Id
  build?: { title?: string; num_floor?: Numeric; house_id?: number; house?: HouseRecord }
  /** The number of the unit (entrance) that leads to the home. 0 if the building has no units. */
  num_unit?: Numeric
  num_floor?: Numeric
  num_room?: Numeric
  room_no?: string
  /** The state of the home: 0 or empty on sale, 1 sold, 2 locked, 3 details on request. */
  status?: Numeric
  status_title?: string
  /** 1 if the developer has registered the home's price with the authorities. */
  beian_status?: Numeric
  /** The registered price in yuan per ㎡. */
  beian_price?: Numeric
  /** The reference price in yuan per ㎡. */
  price?: Numeric
  /** The gross floor area in ㎡. */
  jzmj?: Numeric
  /** The net floor area in ㎡. */
  tnmj?: Numeric
  /** The orientation of the home. */
  cx_title?: string
  layerheight?: Numeric
  yangtai_title?: string
  tujis?: Picture[]
}

export interface RoomTableRecord {
  id: Id
  title: string
  units?: Record<
    string,
    { title: string; floors?: Record<string, { title: string; rooms?: Record<string, RoomRecord> }> }
  >
}
