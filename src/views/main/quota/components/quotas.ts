import type { FinancialData } from '@/api/records/broker'
import type { RouteName } from '@/runtime'
import { markets } from '@/utils/market'

interface Quota {
  title: string
  field: keyof FinancialData
  unit: string
  /** Where it is used. */
  route: RouteName
}

/** Red titles and recommendations are only sold here, however many the server counts as free. */
const TITLES = { refresh: '免费刷新', top: '免费置顶', publish: '剩余发布' }
const OWN_LISTS = { sale: 'mainSaleList', rent: 'mainRentList' } as const

const listings = Object.values(markets).map(({ key, noun, formPage }) =>
  (['refresh', 'top', 'publish'] as const).map((kind): Quota => ({
    title: noun + TITLES[kind],
    field: `${key}_${kind}`,
    ...(kind === 'publish' ? { unit: '(条)', route: formPage } : { unit: '(次)', route: OWN_LISTS[key] }),
  })),
)

/** The rows of each account type that has any, in groups. */
export const quotasOf: Record<string, Quota[][] | undefined> = {
  agent: listings,
  member: listings,
  adviser: [[{ title: '发布动态', field: 'adviser_trend_publish', unit: '(条)', route: 'mainAdviserShow' }]],
}
