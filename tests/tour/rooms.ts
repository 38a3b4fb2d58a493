/*
 * Tour rows for buildings, rooms and online room selection. The selection pages take a selection's
 * id, not a project's; the room page there also needs a `room_id`, and the booking form expects
 * the selection as `choose_id`.
 */
import { cases } from '../../portal/city/cases'
import type { TourRow } from '../tour'

/**
 * The online list is opened with two selections: `open` must list room 1101, while `emptyHall`
 * must offer 在线预约.
 */
const { house, room, selection } = cases

// oxfmt-ignore
export default [
  { route: 'housesBuild', address: `/house/build?id=${house.complete}&config_marketing_control=1`, shows: '1#户型' },
  { route: 'housesRoom', address: `/house/room?id=${house.complete}`, shows: '1101' },
  { route: 'housesRoomDetail', address: `/house/room/detail?id=${room.sold}`, shows: '1#-1单元-102房' },
  { route: 'housesOnlineLive', address: `/house/online/live?id=${selection.open}`, shows: '1.2万人围观' },
  { route: 'housesOnlineList', address: `/house/online?id=${selection.open}`, shows: '1101' },
  { route: 'housesOnlineList', address: `/house/online?id=${selection.emptyHall}`, shows: '在线预约' },
  { route: 'housesOnlineDetail', address: `/house/online/detail?id=${selection.open}&room_id=${room.withDeposit}`, shows: '优惠后总价' },
  { route: 'housesOnlineAdmins', address: `/house/online/admins?id=${selection.open}`, shows: '1380000' },
  { route: 'housesOnlineShow', address: `/house/online/show?choose_id=${selection.open}`, as: 'member', shows: '预约了', stillShows: '身份证' },
] satisfies TourRow[]
