/** The buildings of a project and their rooms. */
import type { Id, Numeric } from '../types'
import type { HouseRecord, HouseTypeRecord } from './house'
import type { Picture, Rooms } from './parts'

export interface BuildRecord {
  id: number
  title: string
  /** Where its marker stands on the sand table, in pixels of that picture. */
  seat?: Numeric[]
  cate_status?: Numeric
  cate_status_title?: string
  cate_status_color?: string
  /** How many units, storeys and homes it has. */
  unit?: Numeric
  num_floor?: Numeric
  num_hushu?: Numeric
  /** The lifts, in words. */
  elevator?: string
  houses_types?: HouseTypeRecord[]
}

/** One unit of the building `id`. */
export interface BuildUnitRecord {
  id: Id
  title: string
  unit?: Numeric
}

export interface RoomRecord extends Rooms {
  /** 0 or empty: a gap in the floor. */
  id: Id
  build?: { title?: string; num_floor?: Numeric; house_id?: number; house?: HouseRecord }
  /** 0 in a building without units. */
  num_unit?: Numeric
  num_floor?: Numeric
  num_room?: Numeric
  room_no?: string
  /** Nothing or 0: unsold. 1: sold. 2: locked. 3: details on request. */
  status?: Numeric
  status_title?: string
  /** 1: its price is filed with the authorities, as `beian_price`. Both prices are yuan for a ㎡. */
  beian_status?: Numeric
  beian_price?: Numeric
  price?: Numeric
  /** Gross and net area in ㎡. */
  jzmj?: Numeric
  tnmj?: Numeric
  /** Orientation. */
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
