/** Types for the buildings of a new-home project, and for the homes in these buildings. */
import type { Id, Numeric } from '../types'
import type { HouseRecord, HouseTypeRecord } from './house'
import type { Picture, Rooms } from './parts'

export interface BuildRecord {
  id: number
  title: string
  /** The position of the building on the site plan, as [x, y] in pixels of the original picture. */
  seat?: Numeric[]
  cate_status?: Numeric
  cate_status_title?: string
  cate_status_color?: string
  /** The number of entrances to the building. The server calls an entrance a unit. */
  unit?: Numeric
  /** The number of floors in the building. */
  num_floor?: Numeric
  /** The number of homes in the building. */
  num_hushu?: Numeric
  /** A text about the lifts in the building. */
  elevator?: string
  houses_types?: HouseTypeRecord[]
}

/** An entrance to a building. `unit` is its number, if it has one. `id` is the id of the building. */
export interface BuildUnitRecord {
  id: Id
  title: string
  unit?: Numeric
}

/** A home, an office or a shop in a building. The server calls each of them a room. */
export interface RoomRecord extends Rooms {
  id: Id
  build?: { title?: string; num_floor?: Numeric; house_id?: number; house?: HouseRecord }
  /** The number of the entrance that leads to the home, or 0 if the entrances have no numbers. */
  num_unit?: Numeric
  num_floor?: Numeric
  num_room?: Numeric
  room_no?: string
  /** 0 or empty is for sale, 1 is sold, 2 is withheld from sale. 3 is shown as "详情咨询" (ask us for details). */
  status?: Numeric
  status_title?: string
  /** 1 if the developer has registered the price of the home with the authorities. */
  beian_status?: Numeric
  /** The price that the developer has registered with the authorities, in yuan per ㎡. */
  beian_price?: Numeric
  /** An approximate price of the home, in yuan per ㎡. The app labels it "参考价格" (reference price). */
  price?: Numeric
  /** The gross floor area of the home, in ㎡. It includes a share of the corridors and lifts. */
  jzmj?: Numeric
  /** The net floor area of the home, in ㎡. It does not include corridors and lifts. */
  tnmj?: Numeric
  /** The direction that the home faces, such as "南" (south). */
  cx_title?: string
  layerheight?: Numeric
  yangtai_title?: string
  tujis?: Picture[]
}

/**
 * The homes in a building, by entrance and floor. `rooms` can also contain placeholders without a home. The `id` of a
 * placeholder is 0 or empty.
 */
export interface RoomTableRecord {
  id: Id
  title: string
  units?: Record<
    string,
    { title: string; floors?: Record<string, { title: string; rooms?: Record<string, RoomRecord> }> }
  >
}
