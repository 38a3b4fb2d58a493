/*
 * Tour rows for distribution: the public sheets, client reports, commissions, deals, channels and
 * teams. Much depends on `as`, since the same address can show different things to different
 * accounts. Two rows start at the notice page and reach their route by a tap, so their `address`
 * does not match their `route`. Rows with `given` hand the page values through the history state,
 * which the WebKit run writes before it reloads, so the page finds them when it starts.
 */
import { cases } from '../../portal/city/cases'
import type { TourRow } from '../tour'

/**
 * Builds the address only, unlike the builders in other tour lists, so the rows still name their
 * route themselves.
 */
const sheet = (id: number) => `/house/distribution/detail?id=${id}`
/**
 * `withoutChannels` is opened twice: an agency must be offered 申请渠道商家, while an adviser must read
 * 暂无相关渠道会员. `open` is also the `distribution_id` given to the commission form, whose amount of
 * 8000 must then appear as '8000'. Changing either id therefore affects more than one row.
 */
const { open, bare, restricted, withoutChannels } = cases.distribution

// oxfmt-ignore
export default [
  { route: 'housesDistributionList', address: '/house/distribution', shows: '8000元/套' },
  { route: 'housesDistributionDetail', address: sheet(open), as: 'agent', shows: '唐立新' },
  { route: 'housesDistributionDetail', address: sheet(bare), shows: '提成点数' },
  { route: 'housesDistributionDetail', address: sheet(withoutChannels), as: 'agency', shows: '申请渠道商家' },
  { route: 'housesDistributionDetail', address: sheet(restricted), as: 'adviser', shows: '好邻居地产' },
  { route: 'housesDistributionDetail', address: sheet(withoutChannels), as: 'adviser', shows: '暂无相关渠道会员' },
  { route: 'mainMerchantList', address: '/main/merchant/list', as: 'agency', shows: '1.5%' },
  { route: 'mainMerchantShow', address: '/main/notice/notice', as: 'adviser', taps: ['报备客户'], shows: '意向价格' },

  { route: 'mainClientList', address: '/main/client/list', as: 'agent', shows: '王建华' },
  { route: 'mainClientLookshow', address: '/main/client/lookshow?user_id=2&maplock=0&house_id=1', as: 'agent', shows: '接待顾问' },
  { route: 'mainClientUpdateClient', address: '/main/client/updateClient', as: 'resident', shows: '带看审核' },
  { route: 'mainClientListchannel', address: '/main/client/listchannel', as: 'agency', shows: '林晓提交的报备' },
  { route: 'mainClientNocheckshow', address: '/main/client/nocheckshow?id=1', as: 'resident', shows: '不通过原因' },
  { route: 'mainClientShow', address: '/main/client/show?id=4', as: 'resident', shows: '成交房号' },
  { route: 'mainClientDeal', address: '/main/client/deal', as: 'agent', shows: '31500元' },

  { route: 'mainCommissionList', address: '/main/commission/list', as: 'agent', shows: '3000元' },
  { route: 'mainCommissionWithdrawal', address: '/main/commission/withdrawal', as: 'agent', shows: '8000元' },
  { route: 'mainCommissionShow', address: '/main/commission/show', given: { values: { distribution_id: open, amount: 8000 } }, as: 'agent', shows: '8000' },
  { route: 'mainCommissioncheckCommission', address: '/main/commission/checkCommission', as: 'company', shows: '转账确认' },
  { route: 'mainCommissionlogList', address: '/main/commissionlog/list', as: 'agency', shows: '12000元' },
  { route: 'mainDealList', address: '/main/deal/list', as: 'company', shows: '31500元' },
  { route: 'mainDistributionlogList', address: '/main/notice/notice', as: 'company', taps: ['查看成交'], shows: '31500元' },

  { route: 'mainChanteamList', address: '/main/chanteam/list', as: 'agency', shows: '陈静' },
  { route: 'mainChanteamChecklist', address: '/main/chanteam/checklist', as: 'agency', shows: '拒绝原因: 暂不接收' },
  { route: 'mainChannelList', address: '/main/channel/list', as: 'company', shows: '营业执照已过期' },
  { route: 'mainChanteamNocheckshow', address: '/main/chanteam/nocheckshow?id=1', as: 'agency', shows: '不通过原因' },
  { route: 'mainChanteamShow', address: '/main/chanteam/show?formName=chanteam', as: 'agency', shows: '团队成员' },
  { route: 'mainTeamList', address: '/main/team/list', as: 'company', shows: '添加下级' },
  { route: 'mainTeamShow', address: '/main/team/show', given: { values: { pid: 2, role_key: 'adviser_2', role_id: 8, label: '置业顾问' } }, as: 'resident', shows: '置业顾问' },
] satisfies TourRow[]
