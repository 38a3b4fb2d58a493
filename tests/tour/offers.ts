import { cases } from '../../portal/city/cases'
import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'housesGroupbuyList', address: '/house/groupbuy', shows: '春风里团购专场' },
  { route: 'housesGroupbuyDetail', address: `/house/groupbuy/detail?id=${cases.groupbuy.paid}`, shows: '市民广场南门' },
  { route: 'commonAgreementSelf', address: `/com/agreement/self?key=groupbuy&id=${cases.groupbuy.paid}`, shows: '订金全额退还' },
  { route: 'housesGroupList', address: '/house/group', shows: '周末滨江线看房团' },
  { route: 'housesGroupDetail', address: `/house/group/detail?id=${cases.tour.running}`, shows: '本周六 09:00' },
  { route: 'housesRedpacket', address: '/house/redpacket', shows: '澜江壹号', takesAll: true },
  { route: 'housesRedpacketDetail', address: `/house/redpacket/detail?id=${cases.redPacket.free}`, shows: '签约时抵扣房款' },
  { route: 'housesSpecialList', address: '/house/special', shows: '春风里' },
  { route: 'housesSpecialDetail', address: `/house/special/detail?id=${cases.special.paid}`, shows: '距秒杀还剩' },
  { route: 'housesSpecialDetail', address: `/house/special/detail?id=${cases.special.bare}`, shows: '电话咨询' },
] satisfies TourRow[]
