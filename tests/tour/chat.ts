import { chatCases } from '../../portal/office/chats'
import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'imList', address: '/im/list', as: 'member', shows: '周六上午 10 点方便吗', stillShows: '陈静' },
  { route: 'imList', address: '/im/list', shows: '暂无聊天信息，请先登录帐号', stillShows: '立即登录' },
  { route: 'imDetail', address: `/im/detail?account=${chatCases.everyKind}`, as: 'member', shows: '添加微信', stillShows: '周六上午 10 点方便吗' },
  { route: 'imDetail', address: `/im/detail?account=${chatCases.oddMessages}`, as: 'member', shows: '[自定义消息]', stillShows: '[位置]' },
  { route: 'imMore', address: `/im/more?account=${chatCases.everyKind}`, as: 'member', shows: '服务人数' },
  { route: 'imMore', address: '/im/more?account=user_1', as: 'agent', shows: '浏览了详情页' },
] satisfies TourRow[]
