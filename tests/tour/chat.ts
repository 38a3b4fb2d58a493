import { columnCases } from '../../portal/city/columns'
import { chatCases } from '../../portal/office/chats'
import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'imList', address: '/im/list', as: 'member', shows: '周六上午 10 点方便吗', stillShows: '陈静' },
  { route: 'imList', address: '/im/list', shows: '暂无聊天信息，请先登录帐号', stillShows: '立即登录' },
  { route: 'imDetail', address: `/im/detail?account=${chatCases.everyKind}`, as: 'member', shows: '添加微信', stillShows: '周六上午 10 点方便吗' },
  { route: 'imDetail', address: `/im/detail?account=${chatCases.oddMessages}`, as: 'member', shows: '[自定义消息]', stillShows: '[位置]' },
  { route: 'imDetail', address: '/im/detail?account=user_1', as: 'agent', taps: ['更多', '我的房源'], shows: '出租' },
  { route: 'imMore', address: `/im/more?account=${chatCases.everyKind}`, as: 'member', shows: '服务人数' },
  { route: 'imMore', address: '/im/more?account=user_1', as: 'agent', shows: '浏览了详情页' },
  { route: 'mainImtipsList', address: '/main/imtips/list', as: 'agent', shows: '很高兴为你服务!' },
  { route: 'mainImtipsEdit', address: '/main/imtips/edit?index=2', as: 'agent', shows: '您好,在的。' },
  { route: 'mainNoticeNotice', address: '/main/notice/notice', as: 'member', shows: '查看楼盘' },
  { route: 'mainNoticeNotice', address: '/main/notice/notice?type=comment_message', as: 'agent', settings: { 'control.im_switch': '0' }, shows: '收到一条新的点评' },
  { route: 'mainSubscribeCate', address: '/main/subscribe/cate', as: 'member', shows: '取消订阅' },
  { route: 'mainSubscribeCate', address: '/main/subscribe/cate', as: 'agent', shows: '您还没订阅任何栏目' },
  { route: 'mainSubscribeList', address: `/main/subscribe/list?id=${columnCases.everyLink}&cate=weekly`, as: 'member', shows: '查看详情' },
  { route: 'mainSubscribeList', address: `/main/subscribe/list?id=${columnCases.withoutArticles}&cate=decoration`, as: 'member', shows: '添加订阅' },
  { route: 'mainSubscribeDetail', address: '/main/subscribe/detail?id=1', as: 'member', shows: '发布时间' },
  { route: 'mainSubscribeBuild', address: '/main/subscribe/build?id=1', as: 'member', shows: '春风里' },
] satisfies TourRow[]
