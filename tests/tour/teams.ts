import { cases } from '../../portal/city/cases'
import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'mainMycompanyList', address: '/main/mycompany/list', as: 'uncertifiedAgent', shows: '待审核' },
  { route: 'mainMyagentList', address: '/main/myagent/list', as: 'agency', shows: '林晓' },
  { route: 'mainMyagentCheck', address: '/main/myagent/check', as: 'agency', shows: '罗文博' },
  { route: 'mainCompanynewsList', address: '/main/companynews/list', as: 'agency', shows: '春节期间门店值班安排' },
  { route: 'mainCompanynewsShow', address: '/main/companynews/show', as: 'agency', shows: '缩略图' },
  { route: 'mainAdvisersList', address: '/main/advisers/list', as: 'company', shows: '苏婉' },
  { route: 'mainAdvisersApply', address: '/main/advisers/apply', as: 'company', shows: '顾清妍' },
  { route: 'mainAdvisersShow', address: '/main/advisers/show?user_id=51', as: 'company', shows: '入驻楼盘' },
  { route: 'mainInvitationsList', address: '/main/invitations/list', as: 'adviser', shows: '待处理' },
  { route: 'mainAdviserHousein', address: '/main/adviser/housein', as: 'adviser', shows: '已永久置顶' },
  { route: 'mainAdviserHouse', address: '/main/adviser/house', as: 'adviser', shows: '已拒绝' },
  { route: 'mainAdviserList', address: '/main/adviser/list', as: 'admin', shows: '年建造' },
  { route: 'mainAdviserShow', address: '/main/adviser/show', as: 'agency', shows: '上传视频' },
  { route: 'mainShareList', address: '/main/share/list', as: 'agent', shows: '横屏显示' },
  { route: 'mainSubjectList', address: '/main/subject/list', as: 'agent', shows: '房源数: 6' },
  { route: 'mainSubjectShow', address: '/main/subject/show', as: 'agent', shows: '分享标题' },
  { route: 'mainSubjectStat', address: `/main/subject/stat?id=${cases.sheet.sixHomes}`, as: 'agent', shows: '横屏显示' },
  { route: 'mainAssistant', address: '/main/assistant', as: 'agent', shows: '二手房收藏' },
] satisfies TourRow[]
