/** All entries of the member's home. `filter.ts` selects those that a user sees. */
import type { AccountTypeKey } from '@/api/records/user'
import type { IconName } from '@/icons'
import type { QueryInput, RouteName } from '@/runtime'

/**
 * `maySee` in `filter.ts` decides on each entry, and all of its conditions must hold: `menuKey` is
 * among the user's menu keys, `group` contains the account type, and no setting that is off covers
 * the page in `name`. An entry with both `menuKey` and `group`, such as "收藏管理", thus needs both. A
 * visitor has no account type and sees no entry with a `group`. The key `weiyouquan` is an
 * exception: a setting lists its account types, and the other conditions are not checked.
 */
export interface MemberMenuItemRecord {
  title: string
  /** The page that a tap opens; a plain counter has none. */
  name?: RouteName
  /**
   * Fixed parameters of the page. Values that depend on the user cannot stand in these shared
   * tables: for `mainTopPay`, `visibleMenus` puts the user's id and the shop's `object_type` into
   * a copy of the entry.
   */
  query?: QueryInput
  /** The icon that distinguishes the entry from its neighbours. */
  icon?: IconName
  /** A small icon at the corner, which several entries may share. */
  mark?: IconName
  /** Blue for sales, green for rentals. */
  tone?: 'blue' | 'green'
  /** The key of its counter. */
  key?: string
  /** The key that the user's admin menu must contain. */
  menuKey?: string
  /** The account types that see the entry; by default all. */
  group?: AccountTypeKey[]
}

/**
 * Extends the menu entry so that the same filter can handle the navigation icons, including
 * `group` and the settings that hide pages.
 */
export interface MemberNavRecord extends MemberMenuItemRecord {
  picture: string
}

/**
 * `sectionSwitches` computes a boolean for each of these names, and its return type forces it to
 * cover a new one. `shop` is on for account types with a public shop, `share` for agents and
 * advisers. `client` needs a user and is off only if both `is_pay` and the free setting of the
 * account type are off. `useFigures` reads `client` and `share` too, and skips the requests of a
 * section that is off.
 */
export type SectionSwitch = 'client' | 'shop' | 'share'

/**
 * A section passes through `visibleMenus` in three steps: its switch is checked, `entries` and
 * `side` are filtered separately, and the section is dropped if both end up empty. For example,
 * every entry of "我的分销" has a `menuKey`, so a user without any of these keys does not get the
 * title either. The same happens when `control.distribution_switch` is off, because it covers all
 * pages of that section.
 */
export interface MemberMenuRecord {
  title: string
  /** Numbers, numbers with a link to the user's shop, or icons with a red dot. */
  type: 'counters' | 'shop' | 'icons'
  /**
   * A section without a switch depends on its entries alone.
   */
  switch?: SectionSwitch
  /**
   * Filtering keeps the order of the table, so the order here is the order on the page.
   */
  entries: MemberMenuItemRecord[]
  /** The entries to the right of the numbers. */
  side?: MemberMenuItemRecord[]
}

/**
 * `rest` is spread last and would override the other arguments. An entry without `rest`, such as
 * "快捷回复", has neither `group` nor `menuKey` and is therefore visible to everyone, even to
 * visitors. As `name` is required here, each link can be hidden by the setting of its page.
 */
const link = (
  title: string,
  icon: IconName,
  name: RouteName,
  rest: Partial<MemberMenuItemRecord> = {},
): MemberMenuItemRecord => ({
  title,
  icon,
  name,
  ...rest,
})
/**
 * Has no page, group or menu key, so `maySee` lets it through and only the switch of its section
 * can hide it. `key` must equal a key in the figures of `useFigures`. `dashboardCounts` leaves out
 * counters that are 0, so a missing key is normal and does not mean that loading failed.
 */
const counter = (title: string, key: string): MemberMenuItemRecord => ({ title, key })
/**
 * These figures come from a request of their own, `getCrmListStat`. `valueData` spreads the
 * dashboard's counters over them, so a dashboard counter with the same key, say `today`, would
 * win. Without `type`, as for "累计客户", the query carries undefined and names no filter.
 */
const clients = (title: string, key: string, type?: string): MemberMenuItemRecord => ({
  title,
  key,
  name: 'mainCrmList',
  query: { type },
})
/**
 * The three entries for appointments open the same page with the same main icon; only
 * `object_type` tells the page which kind to list, and `mark` tells the entries apart. "二手房预约",
 * for example, gets the query `{ object_type: 'sale' }`. A `query` in `rest` would replace that
 * object as a whole instead of being merged into it.
 */
const appointments = (title: string, mark: IconName, object_type: string, rest: Partial<MemberMenuItemRecord>) =>
  link(title, 'calendar', 'mainAppointmentList', { query: { object_type }, mark, ...rest })

// oxfmt-ignore
export const navsData: MemberNavRecord[] = [
  { title: '会员特权', picture: 'main_navs_1.png', name: 'mainQuotaList' },
  { title: '我的签到', picture: 'main_navs_2.png', name: 'mainUserinfoSignin' },
  { title: '我的钱包', picture: 'main_navs_3.png', name: 'mainWalletWallet', group: ['member', 'agent', 'adviser', 'agency', 'company'] },
  { title: '海报分享', picture: 'main_navs_4.png', name: 'posterList', group: ['member', 'adviser', 'agent'] },
  { title: '店铺置顶', picture: 'main_navs_5.png', name: 'mainTopPay', group: ['agent', 'adviser', 'agency'] },
]

// oxfmt-ignore
export const menuData: MemberMenuRecord[] = [
  {
    title: '客户管理',
    type: 'counters',
    switch: 'client',
    entries: [
      clients('未跟进', 'no_revisit', 'no_revisit'),
      clients('今日新增', 'today', 'today'),
      clients('本周新增', 'week', 'week'),
      clients('累计客户', 'all'),
    ],
    side: [clients('成交量', 'deal', 'deal')],
  },
  {
    title: '店铺数据管理',
    type: 'shop',
    switch: 'shop',
    entries: [
      counter('房源访问量', 'house_clicks'),
      counter('咨询数据', 'inquiries'),
      counter('动态数', 'trends'),
      counter('店铺浏览量', 'clicks'),
      counter('店铺收藏量', 'bookmarks'),
      counter('店铺点赞量', 'likes'),
    ],
  },
  {
    title: '分享信息获客管理',
    type: 'counters',
    switch: 'share',
    entries: [
      counter('咨询人数', 'consult_count'),
      counter('浏览人数', 'view_count'),
      counter('报名人数', 'enroll_count'),
      counter('订阅人数', 'subscribe_count'),
    ],
    side: [link('分享获客', 'iconzhuanfahuoke2', 'mainAssistant', { group: ['agent', 'adviser'] })],
  },
  {
    title: '我的分销',
    type: 'icons',
    entries: [
      link('我的客户', 'iconwodebaobei', 'mainClientList', { key: 'distribution_client_ready_look', menuKey: 'applyClientList' }),
      link('我的成交', 'iconwodechengjiao', 'mainClientDeal', { key: 'distribution_commission_self_success', menuKey: 'applyCommissionList' }),
      link('我的佣金', 'iconwodetixian', 'mainCommissionList', { key: 'distribution_commission_application_my', menuKey: 'housesMycommissionList' }),
      link('渠道分销', 'iconfenxiaoguanli', 'mainMerchantList', { key: 'distribution_member_self', menuKey: 'housesMerchantList' }),
    ],
  },
  {
    title: '分销渠道管理',
    type: 'icons',
    entries: [
      link('客户管理', 'iconwodebaobei', 'mainClientListchannel', { key: 'distribution_client_channel', menuKey: 'housesCustomerList' }),
      link('成交管理', 'iconwodechengjiao', 'mainCommissionlogList', { key: 'distribution_commission_channel_success', menuKey: 'housesDealList' }),
      link('提现记录', 'iconwodetixian', 'mainCommissionList', { menuKey: 'housesCashList' }),
      link('渠道成员', 'iconkanfangtuanbaoming', 'mainChanteamList', { key: 'distribution_member_application', menuKey: 'housesChanteamList' }),
    ],
  },
  {
    title: '分销管理',
    type: 'icons',
    entries: [
      link('报备更新', 'iconbaobeigengxin', 'mainClientUpdateClient', { key: 'distribution_client_update', menuKey: 'housesResidentclientList' }),
      link('成交管理', 'iconwodebaobei', 'mainDealList', { mark: 'iconright', key: 'distribution_commission_success', menuKey: 'housesDealList' }),
      link('提现审核', 'icontixianguanli', 'mainCommissioncheckCommission', { key: 'distribution_commission_application', menuKey: 'housesCommissionList' }),
      link('分销团队', 'iconkanfangtuanbaoming', 'mainTeamList', { menuKey: 'housesTeamList' }),
      link('渠道商审核', 'clipboard-check', 'mainChannelList', { mark: 'iconkanfangtuanbaoming', key: 'distribution_member_application_channel', menuKey: 'housesChannelList' }),
    ],
  },
  {
    title: '我的管理',
    type: 'icons',
    entries: [
      link('二手房源', 'iconwodefangyuan', 'mainSaleList', { tone: 'blue', key: 'sale_create', menuKey: 'saleList' }),
      link('出租房源', 'iconwodechuzu', 'mainRentList', { tone: 'green', key: 'rent_create', menuKey: 'rentList' }),
      link('公有二手', 'iconjingjirenguanli', 'mainPublicSale', { mark: 'iconwodefangyuan', tone: 'blue', key: 'public_sale', group: ['agent'] }),
      link('公有出租', 'iconjingjirenguanli', 'mainPublicRent', { mark: 'iconwodechuzu', tone: 'green', key: 'public_rent', group: ['agent'] }),
      link('熟悉小区', 'trees', 'mainCommunity', { mark: 'iconwodefangyuan', group: ['agent'] }),
      link('申请小区管理', 'iconbianji', 'mainXiaoqu', { mark: 'iconwodefangyuan', group: ['agent'] }),
      link('我的求租', 'iconwodeqiuzu', 'mainDemandRent', { tone: 'green', key: 'rent_demand', group: ['member'] }),
      link('求租需求', 'iconwodeqiuzu', 'mainDemandBrokerrent', { tone: 'green', key: 'rent_demand_agent', group: ['agent'] }),
      link('我的求购', 'iconwodeqiugou', 'mainDemandSale', { tone: 'blue', key: 'sale_demand', group: ['member'] }),
      link('求购需求', 'iconwodeqiugou', 'mainDemandBrokersale', { tone: 'blue', key: 'sale_demand_agent', group: ['agent'] }),
      link('委托出租', 'iconweituochuzu', 'mainEntrustRent', { mark: 'iconwodechuzu', tone: 'green', key: 'rent_entrust', group: ['member', 'agent'] }),
      link('委托出售', 'iconweituochushou', 'mainEntrustSale', { mark: 'iconwodefangyuan', tone: 'blue', key: 'sale_entrust', group: ['member', 'agent'] }),
      appointments('新房预约', 'iconmaixinfang1', 'houses', { key: 'company_appointment_house', group: ['company', 'adviser'] }),
      appointments('二手房预约', 'iconershoufang1', 'sale', { tone: 'blue', key: 'sale_appointment', group: ['member', 'agent'] }),
      appointments('出租房预约', 'iconzhaozufang1', 'rent', { tone: 'green', key: 'rent_appointment', group: ['member', 'agent'] }),
      link('楼盘点评审核', 'clipboard-check', 'mainCommentHouse', { mark: 'iconwodepinglun', key: 'house_comment', group: ['adviser'] }),
      link('店铺点评', 'iconwodepinglun', 'mainCommentList', { key: 'shop_comment', group: ['agent', 'adviser'] }),
      link('入驻经纪公司', 'iconruzhujingjigongsi', 'mainMycompanyList', { group: ['agent'] }),
      link('我的经纪人', 'iconjingjirenguanli', 'mainMyagentList', { group: ['agency'] }),
      link('经纪人审核', 'iconjingjirenshenhe', 'mainMyagentCheck', { key: 'agency_agent_create', group: ['agency'] }),
      link('红包报名', 'icongoufanghongbao', 'mainRedEnroll', { key: 'company_red_packet_enroll', group: ['admin', 'company', 'adviser'] }),
      link('团购报名', 'iconwodeqiugou', 'mainGroupbuyEnroll', { mark: 'iconjingjirenshenhe', key: 'company_groupbuy_enroll', group: ['admin', 'company', 'adviser'] }),
      link('优惠活动报名', 'iconwodeyouhui', 'mainActivityList', { mark: 'iconjingjirenshenhe', key: 'house_activiy_enroll', group: ['adviser'] }),
      link('特价房预约', 'iconkanjia', 'mainSpecialList', { mark: 'iconjingjirenshenhe', key: 'house_special_enroll', group: ['adviser'] }),
      link('楼盘订阅', 'icontixing', 'mainIntentionList', { mark: 'iconjingjirenshenhe', key: 'house_intention_enroll', group: ['adviser'] }),
      link('入驻楼盘', 'iconruzhujingjigongsi', 'mainAdviserHousein', { group: ['adviser'] }),
      link('微友圈', 'iconwodedongtai', 'mainAdviserList', { key: 'weiyouquan' }),
      link('置业顾问', 'iconzhiyeguwen1', 'mainAdvisersList', { group: ['company', 'admin'] }),
      link('我的入驻邀请', 'iconwoderuzhushenqing', 'mainInvitationsList', { key: 'house_invitation', group: ['adviser'] }),
      link('公司动态', 'icongongsidongtai', 'mainCompanynewsList', { group: ['agency', 'admin'] }),
      link('快捷回复', 'iconkuaijiehuifu', 'mainImtipsList'),
      link('房源模板', 'template', 'mainTemplateList', { mark: 'iconkuaijiehuifu', group: ['agent', 'admin', 'member'] }),
      link('收藏管理', 'iconshoucangjilu', 'mainApplyCollect', { menuKey: 'applyCollectList', group: ['agent'] }),
      link('荐房单', 'icondianzan', 'mainSubjectList', { mark: 'iconwodechengjiao', menuKey: 'marketSubjectList' }),
      link('我的订阅', 'rss', 'mainSubscribeCate', { mark: 'iconruzhujingjigongsi' }),
    ],
  },
  {
    title: '我的参与',
    type: 'icons',
    entries: [
      link('房源预约', 'calendar', 'mainApplyAppointment', { mark: 'iconmaixinfang1' }),
      link('我的红包', 'icongoufanghongbao', 'mainApplyRed'),
      link('我的拼团', 'iconwodeqiugou', 'mainApplyGroupbuy', { mark: 'iconkanfangtuanbaoming' }),
      link('看房行程', 'icondidian', 'mainApplyGroup', { mark: 'iconkanfangtuanbaoming' }),
      link('收藏记录', 'iconshoucangjilu', 'mainApplyCollect'),
      link('我的评论', 'iconwodepinglun', 'mainApplyComment', { key: 'comment_user_to_self' }),
      link('我的问答', 'iconwodewenda', 'mainAskAsk', { key: 'question_create' }),
      link('我的投票', 'iconwodetoupiao', 'mainApplyVote'),
      link('中奖纪录', 'iconzhongjiangjilu', 'mainApplyLottery'),
      link('优惠券', 'iconyouhuiquan', 'mainApplyCoupon', { mark: 'iconzhongjiangjilu' }),
      link('活动中心', 'flag', 'pluginApply', { mark: 'iconzhongjiangjilu' }),
    ].map((entry) => ({ ...entry, group: ['member'] })),
  },
]
