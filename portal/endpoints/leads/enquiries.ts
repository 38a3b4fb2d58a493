/*
 * Takes in what visitors ask for or report, and gives staff the lists to follow it up. Most routes
 * are settings for shared builders: `rules` check the body, `about` picks the fields that tell
 * what the entry concerns, and `where` decides who may see or change a row. A request for help
 * moves between two states: it starts at status 0, an adviser's update sets it to 1, and after
 * that the same user may ask again. The price estimate stores nothing and computes its answer from
 * the community's average.
 */
import { labels, placeTitles, roomTitles, titles } from '../../answers/titles'
import { communities } from '../../city/communities'
import { houses } from '../../city/houses'
import { markets, sales } from '../../city/listings'
import {
  create,
  isIn,
  isPhone,
  isPositive,
  keysIn,
  list,
  oneOf,
  refuse,
  required,
  update,
  validate,
  type Context,
  type Endpoints,
  type Rules,
} from '../../core'
import {
  bargains,
  communitySubscriptions,
  feedback,
  helpRequests,
  listingReports,
  projectSubscriptions,
  type HelpRequest,
} from '../../office/leads'
import { ids, inBothMarkets, isInCharge, isOptionOf, provenPhone, quickly, take } from '../shared/taking'

/** Only the topic pages need a budget. The site's own find-a-home pages have other questions, and send a `buy_type`. */
const helpRules = (context: Context): Rules => ({
  ...provenPhone(context, 'house_help'),
  ...(!context.body.buy_type && { price: required('意向总价') }),
})

const isAdviser = (_: unknown, { me }: Context) => me().account_type_key === 'adviser'

/** The option set for each question. */
const HELP_ANSWERS = {
  price: 'zj',
  buy_type: 'buy_type',
  which_buy: 'which_buy',
  house_type: 'house_type',
  cate_type: 'rent_cate_type',
  zlfs: 'zlfs',
  zj: 'rent_zj',
  mj: 'mj',
  purpose: 'help_tag',
  cx: 'cx',
  lcs: 'lcs',
  fl: 'fl',
  tslp: 'tslp',
  feature: 'fyts_rent',
} as const

/**
 * Later spreads win, so a title made from HELP_ANSWERS replaces a field of the same name from the
 * row or the earlier helpers.
 */
const helpRequest = (row: HelpRequest) => ({
  ...row,
  ...placeTitles(row),
  ...roomTitles(row),
  ...titles(row, HELP_ANSWERS),
})

/**
 * Multiplies the community's price per square metre by the area, adds 2% if `cx` contains 南, and
 * rounds to whole thousands. With `dj` 20000, `mj` 89 and a south side: 20000 × 89 × 1.02 =
 * 1815600, so the answer is 1816000.
 */
function assess(context: Context) {
  context.me()
  validate(context.body, { id: required('小区', isIn(context, communities)), mj: required('建筑面积', isPositive) })
  const { id, mj, shi, ting, wei, cx } = context.body
  const { title, dj } = communities.get(context, id)
  // An absent or zero price must stop here, or the estimate would come out as NaN or 0.
  if (!Number(dj)) refuse('该小区暂无成交数据，无法估价')
  const yuan = Number(dj) * Number(mj) * (String(cx).includes('南') ? 1.02 : 1)
  return { community_title: title, assess: Math.round(yuan / 1000) * 1000, mj, shi, ting, wei, cx }
}

/**
 * Kept as a constant because two routes share it: one uses it directly, the other wraps it in
 * `quickly`.
 */
const subscribe = take(projectSubscriptions, {
  rules: (context) => ({
    ...provenPhone(context, 'house_intertion'),
    house_id: required('楼盘', isIn(context, houses)),
    category: required('订阅类型'),
  }),
  about: ({ body }) => ({ house_id: Number(body.house_id), category: keysIn(body.category) }),
})

/** Enquiries, subscriptions and reports from visitors. */
export const enquiries: Endpoints = {
  'POST sale/bargain/create': take(bargains, {
    // Signed-in users only need a well-formed phone number; others go through provenPhone.
    rules: (context) => ({
      bargain_type: required('咨询类型', isOptionOf('bargain_type')),
      ...(context.user ? { phone: required('手机号', isPhone) } : provenPhone(context, 'sale_bargain')),
      sale_id: required('二手房', isIn(context, sales)),
    }),
    about: ids('sale_id'),
  }),

  ...inBothMarkets((path, market) => ({
    [`POST ${path}/report/create`]: take(listingReports, {
      login: true,
      rules: (context) => ({
        report_type: required('举报类型', isOptionOf('report_type')),
        phone: required('手机号', isPhone),
        object_id: required('房源', isIn(context, markets[market])),
      }),
      // The market comes from the route, not from the body, and the rule above looks up
      // `object_id` in that same market. The stored type and id therefore belong together.
      about: ({ body }) => ({ object_type: market, object_id: Number(body.object_id) }),
    }),
  })),

  'POST subscribe/community': take(communitySubscriptions, {
    login: true,
    rules: (context) => ({
      ...provenPhone(context, 'subscribe'),
      community_id: required('小区', isIn(context, communities)),
    }),
    about: ids('community_id'),
  }),

  'POST houses/intention/create': subscribe,
  'POST houses/intention/create/quickly': quickly(subscribe),
  'GET admin/houses/intention/list': list(projectSubscriptions, {
    // The right to see a subscription hangs on its project, so the project is looked up for each
    // row.
    where: (row, context) => isInCharge(context, houses.find(context, row.house_id)),
    search: ['name', 'phone'],
    view: (row, db) => ({
      ...row,
      ...labels(row, { category: 'intention_type' }),
      house_title: houses.get(db, row.house_id).title,
    }),
  }),

  'POST houses/help/create': take(helpRequests, {
    rules: helpRules,
    // `price` can be missing when a `buy_type` was sent, and `region` has no rule at all; both are
    // stored as text, empty if absent.
    about: ({ body }) => ({ region: String(body.region ?? ''), price: String(body.price ?? '') }),
    // Users who have been called back may ask again.
    hasEnded: ({ status }) => status === 1,
    accept: () => ({ status: 0 }),
  }),
  'GET admin/houses/help/list': list(helpRequests, { where: isAdviser, search: ['name', 'phone'], view: helpRequest }),
  'POST admin/houses/help/update': update(helpRequests, {
    // The order matters: for anyone but an adviser the test ends at false, and only an adviser
    // gets the message that the request was already followed up. The rules accept 1 as the sole
    // new status, so an update always closes the request.
    where: (row, context) => isAdviser(row, context) && (row.status !== 1 || refuse('该需求已跟进')),
    rules: { content: required('跟进内容'), status: required('状态', oneOf(1)) },
  }),

  'POST online-question/create': create(feedback, {
    rules: { title: required('标题'), content: required('内容'), category: required('分类') },
  }),

  'POST community/assess': assess,
}
