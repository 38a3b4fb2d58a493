/** What the map search draws for each kind of record, and what a tap on it lists. */
import { api, type Numeric } from '@/api'
import type { HouseRecord } from '@/api/records/house'
import type { MapCommunityRecord, MapRegionRecord, MapResultRecord } from '@/api/records/map'
import type { SchoolRecord } from '@/api/records/school'
import type { MapMarker, MapRegion } from '@/components/v-map-view/marker'
import { locationTransfer, type MapPoint } from '@/utils/geo'
import { inWords, plainHousePrice } from '@/utils/presenters'
import { houseRow, rentRow, saleRow, schoolRow, type PanelRow } from './rows'

/** From this scale on the map shows records, and no longer their number in each region. */
export const NEAR = 13

export interface SearchMarker extends MapMarker {
  /** What the panel lists for it. A region has none. */
  rows?(): PanelRow[] | Promise<PanelRow[]>
}

interface Kind {
  /** What a region's bubble counts. A kind without it is never counted by region. */
  counted?: string
  markers(answer: MapResultRecord): SearchMarker[]
}

type Placed = { id: number; map?: string }

/** A marker for each row that has a position. */
const markersOf = <Row extends Placed>(
  rows: readonly Row[] | undefined,
  face: (row: Row) => Omit<SearchMarker, keyof MapPoint>,
): SearchMarker[] =>
  (rows ?? []).flatMap((row) => {
    const point = locationTransfer(row.map)
    return point ? { ...point, ...face(row) } : []
  })

/** Records that stand on the map themselves. Those on one spot hide each other, so each lists them all. */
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

/** Listings stand on the map by the communities that have some, and are fetched at a tap. */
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

/** Asks what lies in the region, whose corners go in the map's own coordinates. */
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
