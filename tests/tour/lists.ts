import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'housesList', address: '/house/list', shows: '澜江壹号', takesAll: true },
  { route: 'saleList', address: '/sale/list', shows: '滨江花园 通透四房' },
  { route: 'rentList', address: '/rent/list', shows: '整租 滨江花园 一房' },
  { route: 'saleShangyeXzllist', address: '/sale/shangye/xzllist', shows: '创智大厦 办公室' },
  { route: 'saleShangyeSplist', address: '/sale/shangye/splist', shows: '长河人家 社区底商' },
  { route: 'saleShangyeTdlist', address: '/sale/shangye/tdlist', shows: '云栖湖 商业用地' },
  { route: 'saleShangyePark', address: '/sale/shangye/park', shows: '荷塘月色 地面车位' },
  { route: 'saleShangyePlant', address: '/sale/shangye/plant', shows: '长河 独栋厂房' },
  { route: 'saleShangyeStore', address: '/sale/shangye/store', shows: '奥体中心 保税仓库' },
  { route: 'rentShangyeXzllist', address: '/rent/shangye/xzllist', shows: '环球中心 办公室' },
  { route: 'rentShangyeSplist', address: '/rent/shangye/splist', shows: '和平里 临街门面' },
  { route: 'rentShangyeTdlist', address: '/rent/shangye/tdlist', shows: '江畔新城 商业用地' },
  { route: 'rentShangyeSyzrlist', address: '/rent/shangye/syzrlist', shows: '商业街店铺转让' },
  { route: 'rentShangyeTdzrlist', address: '/rent/shangye/tdzrlist', shows: '工业用地转让' },
  { route: 'rentShangyePark', address: '/rent/shangye/park', shows: '青山绿庭 地下车位' },
  { route: 'rentShangyeParkzr', address: '/rent/shangye/parkzr', shows: '地面车位转让' },
  { route: 'rentShangyePlant', address: '/rent/shangye/plant', shows: '科技城 独院厂房' },
  { route: 'rentShangyeStore', address: '/rent/shangye/store', shows: '云栖湖 冷链仓库' },
] satisfies TourRow[]
