import { cases } from '../../portal/city/cases'
import { WITHOUT_PROJECT } from '../../portal/city/certificates'
import { landCases } from '../../portal/city/land'
import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'housesCalculateCalculate', address: '/house/calculate', shows: '最新基准利率(4.9%)' },
  { route: 'housesPricePrice', address: '/house/price', shows: '全市' },
  { route: 'housesPricePrice', address: '/house/price?object_type=sales&share_from=11', shows: '套房源' },
  { route: 'housesPricePrice', address: '/house/price?object_type=house', shows: '成交套数↓' },
  { route: 'housesLandList', address: '/house/land', shows: '起拍总价：' },
  { route: 'housesLandDetail', address: `/house/land/detail?id=${landCases.complete}`, shows: '查看全景' },
  { route: 'housesLandDetail', address: `/house/land/detail?id=${landCases.bare}`, shows: '待定' },
  { route: 'housesLandChart', address: '/house/land/chart', shows: '2021-11' },
  { route: 'housesLandRank', address: '/house/land/rank', shows: '溢价' },
  { route: 'housesLandTheland', address: '/house/land/theland', shows: '竞得方：' },
  { route: 'housesCertificateList', address: '/house/certificate', shows: '预售证号', takesAll: true },
  { route: 'housesCertificateDetail', address: `/house/certificate/detail?id=${cases.houseNews.certificate}`, shows: '春风里二期' },
  { route: 'housesCertificateDetail', address: `/house/certificate/detail?id=${WITHOUT_PROJECT}`, shows: '临港人才' },
  { route: 'housesCertificateChart', address: '/house/certificate/chart', shows: `${new Date().getFullYear()}-01` },
  { route: 'housesCertificateRank', address: '/house/certificate/rank', shows: '共核发5个' },
  { route: 'houseMaterials', address: '/house/material', shows: '新房购买流程图', stillShows: '房贷计算器' },
  { route: 'houseMaterialCategory', address: '/house/material/category?key=1', shows: '政策最新发布时间' },
  { route: 'houseMaterialDetail', address: '/house/material/detail?id=1', shows: '凭核验结果办理网签' },
] satisfies TourRow[]
