import { pointAt } from '../../portal/settings/places'
import type { TourRow } from '../tour'

/** Maps have no retry button, because they search again when moved. */
const stillShows = '地图'

// oxfmt-ignore
export default [
  { route: 'housesMapIndex', address: '/house/map/map', shows: '个楼盘', stillShows },
  { route: 'saleMapIndex', address: '/sale/map/map', shows: '个房源', stillShows },
  { route: 'rentMapIndex', address: '/rent/map/map', shows: '个房源', stillShows },
  { route: 'saleMapSchool', address: '/sale/map/school', shows: '鼓楼实验小学', stillShows },
  { route: 'housesMapHouse', address: `/house/map/house?map=${pointAt(-1, 1)}&id=7&object_type=communities`, given: { values: { title: '鼓楼新村' } }, shows: '地铁1号线', stillShows: '鼓楼新村' },
] satisfies TourRow[]
