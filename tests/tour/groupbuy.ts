import { cases } from '../../portal/city/cases'
import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'housesGroupbuyList', address: '/house/groupbuy', shows: '春风里团购专场' },
  { route: 'housesGroupbuyDetail', address: `/house/groupbuy/detail?id=${cases.groupbuy.paid}`, shows: '市民广场南门' },
  { route: 'commonAgreementSelf', address: `/com/agreement/self?key=groupbuy&id=${cases.groupbuy.paid}`, shows: '订金全额退还' },
] satisfies TourRow[]
