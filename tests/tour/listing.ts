import { cases } from '../../portal/city/cases'
import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'saleDetail', address: `/sale/detail?id=${cases.sale.complete}`, shows: '26492元/㎡' },
  { route: 'rentDetail', address: `/rent/detail?id=${cases.rent.complete}`, shows: '押一付三' },
] satisfies TourRow[]
