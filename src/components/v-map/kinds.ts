/** The markers of the map search for each kind of record, and the rows that a tap on a marker lists. */
import { api, type Numeric } from '@/api'
import type { HouseRecord } from '@/api/records/house'
import type { MapCommunityRecord, MapRegionRecord, MapResultRecord } from '@/api/records/map'
import type { SchoolRecord } from '@/api/records/school'
import type { MapMarker, MapRegion } from '@/components/v-map-view/marker'
import { locationTransfer, type MapPoint } from '@/utils/geo'
import { inWords, plainHousePrice } from '@/utils/presenters'
import { houseRow, rentRow, saleRow, schoolRow, type PanelRow } from './rows'

/** From this zoom level on, the map shows records instead of their number in each region. */
export const NEAR = 13

export interface SearchMarker extends MapMarker {
  /** Returns the rows for the panel. The marker of a region has none. */
  rows?(): PanelRow[] | Promise<PanelRow[]>
}

interface Kind {
  /**
   * The noun after the count in a region's marker. Without it, the map always shows single records, and never their
   * number in a region.
   */
  counted?: string
  markers(answer: MapResultRecord): SearchMarker[]
}

type Placed = { id: number; map?: string }

/** Returns a marker for each row that has a position. */
const markersOf = <Row extends Placed>(
  rows: readonly Row[] | undefined,
  face: (row: Row) => Omit<SearchMarker, keyof MapPoint>,
): SearchMarker[] =>
  (rows ?? []).flatMap((row) => {
    const point = locationTransfer(row.map)
    return point ? { ...point, ...face(row) } : []
  })

/** Creates a marker per record. Markers at the same position hide each other, so each lists all records there. */
const records =
  <Row extends Placed>(callout: (row: Row) => string, toRow: (row: Row) => PanelRow) =>
  ({ data }: MapResultRecord) => {
    const found = (data ?? []) as Placed[] as Row[]
    return markersOf(found, (row) => ({
      id: `house_id:${row.id}`,
      look: 'offer',
      callout: callout(row),
      rows: () => found.filter(({ map }) => map === row.map).map(toRow),
    }))
  }

/** Creates a marker per community with listings. The listings are loaded when the marker is tapped. */
const listings =
  <Row>(
    count: (community: MapCommunityRecord) => Numeric | undefined,
    fetch: (query: Record<string, number>, options: { replaceable: true }) => Promise<{ data?: Row[] }>,
    toRow: (row: Row) => PanelRow,
  ) =>
  ({ communities }: MapResultRecord) =>
    markersOf(
      communities?.filter((community) => String(count(community)) !== '0'),
      (community) => ({
        id: `community_id:${community.id}`,
        look: 'offer',
        callout: `${community.title} | ${count(community) ?? 0}套`,
        async rows() {
          const { data } = await fetch({ community_id: community.id, p: 10000 }, { replaceable: true })
          return (data ?? []).map(toRow)
        },
      }),
    )

const houseCallout = (house: HouseRecord) => `${house.title} | ${inWords(plainHousePrice(house))}`

const KINDS = {
  houses: { counted: '楼盘', markers: records(houseCallout, houseRow) },
  sales: {
    counted: '房源',
    markers: listings((each) => each.sales_on_count, api.getSaleListParams, saleRow),
  },
  rents: { counted: '房源', markers: listings((each) => each.rents_on_count, api.getRentRegion, rentRow) },
  arounds: { markers: records((school: SchoolRecord) => school.title, schoolRow) },
} satisfies Record<string, Kind>

export type MapKind = keyof typeof KINDS

const pointText = ({ longitude, latitude }: MapPoint) => `${longitude},${latitude}`

/** Resolves to the markers for a part of the map. Its corners are sent in GCJ-02, the coordinates of the map. */
export async function searchRegion(object_type: MapKind, { scale, northeast, southwest }: MapRegion) {
  const { counted, markers }: Kind = KINDS[object_type]
  const is_load_region = Number(!!counted && scale < NEAR)
  const map = `wr:${pointText(northeast)}|${pointText(southwest)}`
  const answer = await api.getMapIndexParams({ map, is_load_region, object_type })
  if (!is_load_region) return markers(answer)
  return markersOf(answer.data as MapRegionRecord[] | undefined, ({ id, title, count }) => ({
    id: `house_id:${id}_region`,
    look: 'region',
    callout: `${title}\n${count ?? 0}个${counted}`,
  }))
}
