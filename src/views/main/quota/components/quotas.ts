import type { FinancialData, QuotaKind } from '@/api/records/broker'
import type { RouteName } from '@/runtime'
import { markets } from '@/utils/market'

interface Quota {
  title: string
  field: keyof FinancialData
  unit: string
  /** The page on which the user can use the quota. */
  route: RouteName
}

const KINDS: Record<QuotaKind, string> = {
  red: '免费描红',
  recommend: '免费推荐',
  refresh: '免费刷新',
  top: '免费置顶',
  publish: '剩余发布',
}

const listingQuotas = (...kinds: QuotaKind[]) =>
  Object.values(markets).map(({ key, noun, formPage, ownListPage }) =>
    kinds.map((kind): Quota => ({
      title: noun + KINDS[kind],
      field: `${key}_${kind}`,
      ...(kind === 'publish' ? { unit: '(条)', route: formPage } : { unit: '(次)', route: ownListPage }),
    })),
  )

/** The rows by account type, in groups. Other account types have no quotas. */
export const quotasOf: Record<string, Quota[][] | undefined> = {
  agent: listingQuotas('red', 'recommend', 'refresh', 'top', 'publish'),
  member: listingQuotas('refresh', 'top', 'publish'),
  adviser: [[{ title: '发布动态', field: 'adviser_trend_publish', unit: '(条)', route: 'mainAdviserShow' }]],
}
