/*
 * Tour rows for the project page and its page of further details, opened with projects that differ
 * in the trait their expected text depends on.
 */
import { cases } from '../../portal/city/cases'
import type { TourRow } from '../tour'

const { house } = cases
/**
 * `more` is appended as it stands, so it must begin with `&`: '&share_from=41' after `id=7` gives
 * `?id=7&share_from=41`.
 */
const project = (id: number, more = '') =>
  ({ route: 'housesDetail', address: `/house/detail?id=${id}${more}` }) as const
const sheet = (id: number) => ({ route: 'housesMoredetail', address: `/house/moredetail?id=${id}` }) as const

export default [
  { ...project(house.complete), shows: '楼盘推荐' },
  { ...project(house.plain), shows: '优惠活动' },
  { ...project(house.unpriced), as: 'adviser', shows: '房贷计算' },
  { ...project(house.redPacket, '&share_from=41'), shows: '领红包' },
  { ...project(house.oneSize), settings: { 'house_config.open_by_login': '1' }, shows: '授权登陆，查看完整内容' },
  { ...project(house.lottery), shows: '审核通过率' },
  { ...project(house.pricedByRoom), shows: '周末看房团' },
  { ...project(house.invitesBooking), shows: '一键预约看房' },
  { ...project(house.flagship), shows: '向上滑查看更多' },
  { ...sheet(house.complete), shows: '绑定楼栋' },
  { ...sheet(house.offices), shows: '商业属性' },
] satisfies TourRow[]
