import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'mainCrmActions', address: '/main/crm/actions', as: 'agent', shows: '周雨桐' },
  { route: 'mainCrmReport', address: '/main/notice/notice', as: 'agent', taps: ['查看日报'], shows: '新增轨迹', stillShows: '当前日期' },
  { route: 'mainCrmStat', address: '/main/crm/stat', as: 'agent', shows: '横屏显示' },
  { route: 'mainAppointmentList', address: '/main/appointment/list', as: 'agent', shows: '[查看记录]' },
  { route: 'mainAppointmentShow', address: '/main/appointment/show?formName=sale_appointment', as: 'agent', shows: '预约时间' },
  { route: 'mainFollowList', address: '/main/follow/list?object_type=houses&appointment_id=3', as: 'adviser', shows: '看了两个样板间' },
  { route: 'mainFollowShow', address: '/main/follow/show?formName=sale_follow&appointment_id=1', as: 'agent', shows: '跟进方式' },
  { route: 'mainActivityList', address: '/main/activity/list', as: 'adviser', shows: '安卓客户端' },
  { route: 'mainSpecialList', address: '/main/special/list', as: 'adviser', shows: '330102199003071233' },
  { route: 'mainIntentionList', address: '/main/intention/list', as: 'adviser', shows: '订阅类型' },
  { route: 'mainRedEnroll', address: '/main/red/enroll', as: 'admin', shows: '未使用' },
  { route: 'mainGroupbuyEnroll', address: '/main/groupbuy/enroll', as: 'company', shows: '已过期' },
  { route: 'mainCommentHouse', address: '/main/comment/house', as: 'adviser', shows: '示范区比效果图还好看' },
  { route: 'mainCommentList', address: '/main/comment/list', as: 'agent', shows: '周末临时约看' },
  { route: 'mainRoomList', address: '/main/room/list', as: 'adviser', shows: '101号' },
  { route: 'mainOnlineList', address: '/main/online/list', as: 'adviser', shows: '指派管理' },
  { route: 'mainBuildList', address: '/main/build/list', as: 'adviser', shows: '在售房号' },
] satisfies TourRow[]
