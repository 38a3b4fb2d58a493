/** The lists of commercial property. To add one, add a row here and a route. */
import type { RentRecord } from '@/api/records/listing'
import type { TurnToKey } from '@/components/v-select/selection'
import { routeTable } from '@/router/routes'
import type { RouteName } from '@/runtime'
import type { Listing } from '@/utils/listing'
import type { Market } from '@/utils/market'

type Row = [route: RouteName, cate_type: string, searched: string, flow_type?: RentRecord['flow_type']]

const TO_LET = 'flow_type_chuzu'
const TRANSFER = 'flow_type_zhuanrang'

/** If a category has several rows, the filter bar of the homes opens the first one. */
const rows: Row[] = [
  ['saleShangyePark', 'sale_park', '车位名称'],
  ['saleShangyePlant', 'sale_plant', '厂房名称'],
  ['saleShangyeStore', 'sale_store', '仓库名称'],
  ['saleShangyeTdlist', 'sale_tudi', '土地名称'],
  ['saleShangyeSplist', 'sale_sp', '商铺名称'],
  ['saleShangyeXzllist', 'sale_xzl', '写字楼名称'],
  ['rentShangyePark', 'rent_park', '车位名称', TO_LET],
  ['rentShangyeParkzr', 'rent_park', '车位名称', TRANSFER],
  ['rentShangyePlant', 'rent_plant', '厂房名称'],
  ['rentShangyeStore', 'rent_store', '仓库名称'],
  ['rentShangyeTdlist', 'rent_tudi', '土地名称', TO_LET],
  ['rentShangyeTdzrlist', 'rent_tudi', '土地', TRANSFER],
  ['rentShangyeSplist', 'rent_shangpu', '商铺名称', TO_LET],
  ['rentShangyeSyzrlist', 'rent_shangpu', '生意转让名', TRANSFER],
  ['rentShangyeXzllist', 'rent_xiezilou', '写字楼名称'],
]

export function commercialKind(name: RouteName) {
  const [, cate_type, searched, flow_type] = rows.find(([route]) => route === name)!
  return { placeholder: `请输入${searched}或关键词`, params: { cate_type, ...(flow_type && { flow_type }) } }
}

/** The list that holds a commercial listing. Lettings and transfers of one category have a list each. */
export function commercialListOf({ cate_type, flow_type }: Listing): RouteName | undefined {
  const fitting = rows.filter(([, category]) => category === cate_type)
  return (fitting.find(([, , , flow]) => flow === flow_type) ?? fitting[0])?.[0]
}

/** Returns the filter that excludes commercial property from a list of homes, and the page of each such category. */
export function commercialCategories({ object_type }: Market): { exclusion: string; turnToKey: TurnToKey } {
  const paths: Record<string, string> = {}
  for (const [route, cate_type] of rows) {
    const { path, meta } = routeTable[route]
    if (meta.market === object_type) paths[cate_type] ??= path
  }
  return { exclusion: `ni:${Object.keys(paths).join()}`, turnToKey: { cate_type: paths } }
}
