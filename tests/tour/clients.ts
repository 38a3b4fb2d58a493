import { clientCases } from '../../portal/office/clients'
import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'mainCrmList', address: '/main/crm/list', as: 'agent', shows: '周雨桐' },
  { route: 'mainCrmDetail', address: `/main/crm/detail?id=${clientCases.complete}`, as: 'agent', shows: '孩子明年上小学' },
  { route: 'mainCrmShow', address: '/main/crm/show', as: 'agent', shows: '意向房源' },
  { route: 'mainCrmShow', address: `/main/crm/detail?id=${clientCases.complete}`, as: 'agent', taps: ['修改'], shows: '周雨桐' },
  { route: 'mainCrmRevisitshow', address: `/main/crm/revisitshow?client_id=${clientCases.complete}`, as: 'agent', shows: '约好周六上午看房', stillShows: '跟进方式' },
] satisfies TourRow[]
