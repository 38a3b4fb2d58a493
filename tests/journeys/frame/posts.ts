/**
 * Actions that change money, points, prizes, votes, clients or messages, for `posts.test.ts`. The app searches for lost
 * responses in several ways, and each way has at least one action here.
 */
import type { Locator } from 'playwright-core'
import { PASSPHRASE } from '../../../portal/city/campaigns'
import { cases } from '../../../portal/city/cases'
import { accounts, TEXTED_CODE, type AccountName } from '../../../portal/city/users'
import { clientCases } from '../../../portal/office/clients'
import { showcaseOrders } from '../../../portal/office/orders'
import type { App, OpenOptions } from '../../support/app'
import { choose } from '../../support/choices'
import { chooseFiles, picture } from '../../support/media'
import { button, cardWith, field, fill, submitButton } from '../../support/steps'
import { pickCommunity } from '../publishing/steps'

/**
 * An entry stops one tap short of its request: `prepare` hands back the sending button without
 * clicking it, so the caller decides when the POST goes out. `as` and `from` belong together,
 * because `prepare` looks for cards and buttons by the text that this account sees on that page.
 */
export interface Action {
  as: AccountName
  /** The page to open first. */
  from: string
  /**
   * Only the coin rain uses this, to set `show_on_home_page` to '1' for its plugin.
   */
  settings?: OpenOptions['settings']
  /** Prepares the action on that page. Resolves to the button that sends it. */
  prepare(app: App): Promise<Locator> | Locator
  /** The API path of the POST request. */
  path: string
  /**
   * Text that appears once the action has succeeded. It need not be a confirmation: a recharge of
   * 50 expects the amount '50.00', and an order that still has to be paid expects '应付金额'. A
   * pattern allows for two wordings, or pins the whole text with ^ and $.
   */
  message: string | RegExp
  /** The message after a lost response, if the app cannot find out the result from the portal. */
  messageIfUnknown?: string
}

/**
 * Tells the user that no reply came, that the action may have gone through all the same, and that
 * they should look before they try again.
 */
export const RESULT_UNKNOWN = '没有收到回复，可能已经提交成功，请先查看再重试'
/**
 * The last character is a check digit, so the number cannot be changed freely: the weighted sum of
 * the first 17 digits is 167, 167 mod 11 is 2, and remainder 2 is written as X.
 */
const ID_CARD = { 身份证: '11010519491231002X' }

/**
 * Searches the whole page, not just `app.screen`, for the dialog. `exact` keeps out captions that
 * merely contain 确定, such as 确定充值. The locator is resolved when it is used, so it can be returned
 * before the dialog has opened.
 */
const dialogButton = (app: App) => app.page.locator('.van-dialog').getByRole('button', { name: '确定', exact: true })

/** Opens a form with the given button and fills it in. Resolves to its submit button. */
const formBehind =
  (name: string, values: Record<string, string> = {}) =>
  async (app: App) => {
    // `first()` is needed where the page has several buttons with this caption, since a click on a
    // locator with more than one match fails.
    await button(app, name).first().click()
    // `formWith` is a constant declared further down. That works because this line runs when an
    // action is prepared, long after the module has been evaluated. Without `values` nothing is
    // typed, and the form goes out as the app presents it.
    return formWith(values)(app)
  }

/** Opens a form and selects a community or a project, its only required value. Resolves to the submit button. */
const placeBehind = (name: string, label: string, place: string) => async (app: App) => {
  // The label depends on the page: 意向小区 asks for a community, 入驻楼盘 for a project. Both go through
  // the same picker, so the caller passes the label along with the place.
  await app.tap(name)
  await pickCommunity(app, label, place)
  return submitButton(app)
}

/**
 * Takes its arguments in two steps: the values while the `actions` table is being built, the app
 * when the action is prepared. Longer `prepare` methods call both steps at once, as in
 * `formWith({…})(app)`, after they have brought up the form.
 */
const formWith = (values: Record<string, string>) => async (app: App) => {
  // The form may still be loading or sliding in, so filling has to wait for it. `waitFor` also
  // fails if it matches several elements, so the screen must hold exactly one form by now.
  await app.screen.getByRole('form').waitFor()
  await fill(app, values)
  return submitButton(app)
}

/** Taps a button of a card. Resolves to the button that confirms the question. */
const agreedOn = (card: string, name: string) => async (app: App) => {
  // `card` is a text that picks out the card, and the first match wins. For the broker who is
  // turned down, the text is the button's own caption 拒绝, which means the first card that can be
  // refused. Within the card, `name` must match one button only.
  await cardWith(app, card).first().getByRole('button', { name }).click()
  return dialogButton(app)
}

/**
 * The keys serve as names and are also used in `meanwhile`. As the type is `Record<string,
 * Action>`, the compiler does not notice when a key is renamed here and not there. Amounts, names
 * and captions in `prepare` refer to the portal's sample data, so the two have to change together.
 */
export const actions: Record<string, Action> = {
  // Money
  'a withdrawal': {
    as: 'member',
    from: '/main/wallet/apply',
    // The amount matters: `meanwhile` has a withdrawal of 100 by the same member on the same path,
    // and 300 is what sets this one apart.
    async prepare(app) {
      await app.screen.getByLabel('提现金额').fill('300')
      await app.screen.getByLabel('账户号码').fill('13800000001')
      await app.screen.getByLabel('户主名称').fill('周雨桐')
      return button(app, '申请提现')
    },
    path: 'admin/balance/extract/apply',
    message: '申请提交成功, 请等待审核',
  },
  'a withdrawal that is cancelled': {
    as: 'member',
    from: '/main/wallet/list',
    prepare: agreedOn('120.00元', '取消提现申请'),
    path: 'admin/balance/extract/cancel',
    message: '取消成功',
  },
  'a payment': {
    as: 'agent',
    from: '/main/order/list',
    // Pays an order that already exists, so the request is `order/pay` and no `order/create` comes
    // before it. The balance has to be selected before the button is returned, because the tap on
    // 立即支付 sends the chosen way of paying.
    async prepare(app) {
      await cardWith(app, showcaseOrders.unpaid).getByRole('button', { name: '去支付' }).click()
      await app.screen.getByRole('radio', { name: '余额支付' }).click()
      return button(app, '立即支付')
    },
    path: 'order/pay',
    message: '支付成功',
  },
  'a recharge': {
    as: 'member',
    from: '/main/wallet/pay',
    // The 50 typed here comes back as '50.00' in `message`. The rival recharge in `meanwhile` uses
    // the same account and path but has `good_num` 199, so the amount is what tells them apart.
    async prepare(app) {
      await app.screen.getByLabel('充值金额').fill('50')
      return button(app, '确定充值')
    },
    path: 'order/create',
    message: '50.00',
  },
  'an order with points': {
    as: 'memberUpgradeRefused',
    from: '/main/vip',
    // The number field is looked up inside the 积分抵扣 group, so that another number field on the
    // page cannot be taken for it.
    async prepare(app) {
      await app.screen.getByRole('group', { name: '积分抵扣' }).getByRole('spinbutton').fill('250')
      return button(app, '升级VIP')
    },
    path: 'order/create',
    message: '应付金额',
  },
  'a paid enrolment': {
    as: 'member',
    from: `/house/redpacket/detail?id=${cases.redPacket.paid}`,
    prepare: formBehind('领取红包'),
    path: 'order/create',
    message: '应付金额',
  },
  'a deposit for a room': {
    as: 'agent',
    from: `/house/online/detail?id=${cases.selection.open}&room_id=${cases.room.withDeposit}`,
    // With a deposit, 立即下单 only leads on to the payment step, and 下单支付 sends the order.
    async prepare(app) {
      await app.tap('立即下单')
      return button(app, '下单支付')
    },
    path: 'order/create',
    message: '应付金额',
  },
  'a room without a deposit': {
    as: 'agent',
    from: `/house/online/detail?id=${cases.selection.open}&room_id=${cases.room.unsold}`,
    // Without a deposit, the same caption 立即下单 sends the request at once, and to another path. It
    // must therefore not be tapped here.
    prepare: (app) => button(app, '立即下单'),
    path: 'choose-room/deposit/create',
    message: '下单成功',
  },
  'a flash sale': {
    as: 'member',
    from: `/house/special/detail?id=${cases.special.started}`,
    // No form and no question come in between: the first tap on this button already sends the
    // request.
    prepare: (app) => button(app, '立即秒杀'),
    path: 'houses/special/enroll/seckill',
    message: '秒杀成功',
    messageIfUnknown: RESULT_UNKNOWN,
  },
  'the money of an envelope': {
    as: 'agent',
    from: `/com/envelope/detail?id=${cases.envelope.passphrase}`,
    // The button is looked for after 点击加载更多 has been tapped. The envelope is the one that the
    // member opens in 'a red envelope', but here the agent collects money from it, which is a
    // request of its own.
    async prepare(app) {
      await app.tap('点击加载更多')
      return button(app, '领取红包').first()
    },
    path: 'plugin/envelope/pick',
    message: /存入您的钱包/,
  },
  'a settled commission': {
    as: 'company',
    from: '/main/deal/list',
    prepare: agreedOn('31500元', '结算'),
    path: 'admin/distribution/commission/log/check',
    message: '结算成功',
  },
  'a commission withdrawal': {
    as: 'agent',
    from: '/main/commission/withdrawal',
    // The 8000元 card opens the form, and the 1200 asked for stays below that amount.
    async prepare(app) {
      await cardWith(app, '8000元').getByRole('button', { name: '提现' }).click()
      return formWith({ 提现金额: '1200' })(app)
    },
    path: 'admin/distribution/commission/application/create',
    message: '提交成功',
  },
  'an approved withdrawal': {
    as: 'company',
    from: '/main/commission/checkCommission',
    // Two captions share the word 确认: 申请确认 on the card starts the check, and 确认 sends it once the
    // note has been filled in.
    async prepare(app) {
      await cardWith(app, '3000元').getByRole('button', { name: '申请确认' }).click()
      await app.screen.getByPlaceholder('审核说明').fill('已核对')
      return button(app, '确认')
    },
    path: 'admin/distribution/commission/application/update/status',
    message: '提交成功',
  },

  // Accounts
  'a new phone number': {
    as: 'member',
    from: '/main/userinfo/bindphone',
    prepare: formWith({ 手机号码: '13912345678', 验证码: TEXTED_CODE }),
    path: 'phone/bind',
    message: '提交成功',
  },
  'an account that is to be closed': {
    as: 'member',
    from: '/main/user/close',
    prepare: formWith({ 验证码: TEXTED_CODE }),
    path: 'user/close',
    message: '提交成功',
  },
  'an application for another account type': {
    as: 'member',
    from: '/main/update/show?formName=update_company',
    prepare: formWith({ 公司简称: '嘉怡置业', 公司地址: '滨江路8号', 公司简介: '代理全城新房。' }),
    path: 'user/update/apply',
    message: '提交成功',
  },

  // Points, promotions and prizes
  'a sign-in': {
    as: 'member',
    from: '/main/userinfo/signin',
    prepare: (app) => button(app, '立即签到'),
    path: 'user/clock/mark',
    message: '签到成功',
  },
  'a listing that is refreshed': {
    as: 'agent',
    from: '/main/sale/list',
    // 刷新 becomes the choice 免费刷新 in the sheet that `freePromotion` opens, and the question after
    // it is left open.
    prepare: (app) => freePromotion(app, '刷新'),
    path: 'admin/sale/refresh',
    message: '免费刷新成功!',
    messageIfUnknown: RESULT_UNKNOWN,
  },
  'a listing that is pinned': {
    as: 'agent',
    from: '/main/sale/list',
    prepare: (app) => freePromotion(app, '置顶'),
    path: 'admin/sale/top',
    message: '免费置顶成功!',
    messageIfUnknown: RESULT_UNKNOWN,
  },
  'a published listing': {
    as: 'agent',
    from: '/main/sale/list',
    // Two taps lead to the form for a parking space. The title 近电梯车位 differs from 地面车位, the
    // listing that `meanwhile` has the same agent create on the same path.
    async prepare(app) {
      await app.tap('新增房源')
      await app.tap('车位出售')
      return formWith({ 车位标题: '近电梯车位', 车位描述: '产权车位。' })(app)
    },
    path: 'admin/sale/create',
    message: '提交成功',
  },
  'a coupon': {
    as: 'member',
    from: `/house/online/live?id=${cases.selection.open}`,
    prepare: (app) => button(app, '领取优惠券'),
    path: 'choose-room/coupon/enroll/create',
    message: '领取成功',
  },
  'a red envelope': {
    as: 'member',
    from: `/com/envelope/detail?id=${cases.envelope.passphrase}`,
    // The passphrase comes from the portal's own data, so the envelope and this input cannot drift
    // apart.
    async prepare(app) {
      await app.screen.getByPlaceholder('请输入红包口令').fill(PASSPHRASE)
      return button(app, '拆红包')
    },
    path: 'plugin/envelope/open',
    message: '恭喜你获得现金红包',
  },
  'a draw': {
    as: 'memberWithoutVip',
    from: `/com/topic/game?id=${cases.draw.fivePrizes}`,
    // The page must have loaded the remaining draws first; one is left, so the button can be used
    // once. The pattern accepts 立即抽奖 as well as 正在抽奖, so the locator still finds the button if its
    // caption changes while the draw is running.
    async prepare(app) {
      await app.sees('当前剩余抽奖次数:1次')
      return button(app, /^(立即|正在)\s*抽奖$/)
    },
    path: 'lottery/join/do',
    message: '电饭煲',
  },
  'a draw from the coin rain': {
    as: 'member',
    from: `/house/detail?id=${cases.house.complete}`,
    settings: { 'plugin.coins.default': { show_on_home_page: '1' } },
    // `exact` leaves out labels that merely contain 红包, and `first()` settles on one element if
    // several carry the label.
    prepare: (app) => app.screen.getByLabel('红包', { exact: true }).first(),
    path: 'plugin/coins/join/do',
    message: '恭喜你抽到',
  },
  'a redeemed voucher': {
    as: 'adviser',
    from: '/main/red/enroll',
    prepare: formBehind('红包核销', { 手机: '13900002001', 红包码: '1000000001' }),
    path: 'admin/red-packet/enroll/verify',
    message: '提交成功',
    messageIfUnknown: RESULT_UNKNOWN,
  },

  // Votes and help
  'a vote': {
    as: 'member',
    from: `/com/vote/board?id=${cases.vote.onceEach}`,
    // Each entry on the board is an article with its own button, so this votes for the first one.
    // The tap only raises the question; the dialog's button sends the vote.
    async prepare(app) {
      await app.screen.getByRole('article').getByRole('button').first().click()
      return dialogButton(app)
    },
    path: 'vote/pick',
    message: '返回主页',
  },
  'an entry into a vote': {
    as: 'adviser',
    from: `/com/vote/show?project_id=${cases.vote.enrolsAdvisers}&object_type=advisers`,
    // The text goes into an editable element, not an input with a label, so it is filled directly.
    // Playwright's `fill` accepts contenteditable elements too.
    async prepare(app) {
      await app.screen.locator('[contenteditable=true]').fill('从业八年，陪您看遍全城新房。')
      return submitButton(app)
    },
    path: 'admin/vote/object/enroll',
    message: '提交成功',
  },
  'help with a draw': {
    as: 'memberWithoutVip',
    from: `/com/topic/game?id=${cases.draw.wheel}&share_from=${accounts.member.id}`,
    // `share_from` in the address names the member who gets the help, so a different account has
    // to give it.
    prepare: (app) => button(app, '为Ta助力'),
    path: 'lottery/join/help',
    message: /^助力成功$/,
  },
  'help with an envelope': {
    as: 'memberWithoutVip',
    from: `/com/envelope/detail?id=${cases.envelope.both}&share_from=${accounts.member.id}`,
    prepare: (app) => button(app, '为TA助力'),
    path: 'plugin/envelope/help',
    message: '助力成功',
  },

  // What users publish
  'a question': {
    as: 'member',
    from: '/ask/form',
    // The category is picked from a list and needs `choose`; `formWith` then types the title and
    // finds the submit button.
    async prepare(app) {
      await choose(app, '分类', '购房合同')
      return formWith({ 标题: '认购书可以改名字吗？' })(app)
    },
    path: 'question/create',
    message: '提交成功',
  },
  'a post': {
    as: 'adviser',
    from: '/main/adviser/show',
    prepare: formWith({ 内容: '3号楼封顶，本周末开放样板间。' }),
    path: 'admin/moment/create',
    message: '提交成功',
  },

  // Clients
  'a free group buy': {
    as: 'member',
    from: `/house/groupbuy/detail?id=${cases.groupbuy.free}`,
    prepare: formBehind('立即报名'),
    path: 'houses/groupbuy/enroll/create',
    message: '提交成功',
  },
  'a free red packet': {
    as: 'member',
    from: `/house/redpacket/detail?id=${cases.redPacket.free}`,
    prepare: formBehind('领取红包'),
    path: 'red-packet/enroll/create',
    message: '提交成功',
  },
  'a viewing tour': {
    as: 'member',
    from: `/house/group/detail?id=${cases.tour.running}`,
    // The tour needs a project to be chosen, which `formBehind` cannot do, as it only fills in
    // text.
    async prepare(app) {
      await button(app, '立即报名').click()
      await choose(app, '楼盘', '观澜府')
      return submitButton(app)
    },
    path: 'condo-tour/enroll/create',
    message: '提交成功',
  },
  'a reserved special price': {
    as: 'member',
    from: `/house/special/detail?id=${cases.special.free}`,
    prepare: formBehind('立即预约', ID_CARD),
    path: 'houses/special/enroll/create',
    message: '提交成功',
  },
  'a booked viewing': {
    as: 'member',
    from: `/sale/detail?id=${cases.sale.complete}`,
    prepare: formBehind('预约看房'),
    path: 'appointment/create',
    message: '提交成功',
  },
  'a subscription in one tap': {
    as: 'member',
    from: `/house/detail?id=${cases.house.redPacket}`,
    // The tap itself subscribes, without a form, so `prepare` has nothing to open and must leave
    // the button alone.
    prepare: (app) => button(app, '楼盘订阅'),
    path: 'houses/intention/create/quickly',
    message: '楼盘订阅成功',
    messageIfUnknown: RESULT_UNKNOWN,
  },
  'a demand for a home': {
    as: 'member',
    from: '/main/demand/sale',
    prepare: placeBehind('新增求购', '意向小区', '滨江花园'),
    path: 'admin/sale/demand/create',
    message: '提交成功',
  },
  'a home given to a broker': {
    as: 'member',
    from: '/main/entrust/sale',
    prepare: formBehind('新增出售委托', { 标题: '江景三房诚售', 面积: '120', 售价: '300' }),
    path: 'admin/sale/entrust/create',
    message: '提交成功',
  },
  'an entrustment that is accepted': {
    as: 'agent',
    from: '/main/entrust/sale',
    prepare: agreedOn('梧桐里两房', '接受委托'),
    path: 'admin/sale/entrust/accept',
    message: /接受委托成功|操作成功/,
  },
  'an entrustment that is taken back': {
    as: 'member',
    from: '/main/entrust/rent',
    prepare: agreedOn('滨江花园一房', '撤销'),
    path: 'admin/rent/entrust/cancel',
    message: /撤销成功|操作成功/,
  },
  'a lead that is followed up': {
    as: 'adviser',
    from: '/main/demand/houses',
    prepare: formBehind('填写跟进情况', { 跟进内容: '约了周六看房。' }),
    path: 'admin/houses/help/update',
    message: '提交成功',
  },
  'a booking that is followed up': {
    as: 'agent',
    from: '/main/appointment/list?object_type=sale',
    // The follow-up form lies two steps behind the card: its records first, then 新增跟进. 跟进类型 is
    // chosen without naming an option, so this entry does not depend on a particular one, unlike
    // the two choices around it.
    async prepare(app) {
      await cardWith(app, '13900002011').getByText('[查看记录]').click()
      await app.tap('新增跟进')
      await choose(app, '客户意向', '低意向')
      await choose(app, '跟进类型')
      await choose(app, '跟进方式', '微信')
      return formWith({ 跟进内容: '约了周六' })(app)
    },
    path: 'admin/sale/appointment/follow/create',
    message: '提交成功',
  },
  'a reported client': {
    as: 'agent',
    from: '/main/merchant/list',
    // The card is found by its commission of 1.5%. The visiting time is chosen without naming an
    // option, so no time has to be kept up to date here.
    async prepare(app) {
      await cardWith(app, '1.5%').getByRole('button', { name: '报备客户' }).click()
      await fill(app, { 姓名: '欧阳明', 手机: '13712345678' })
      await choose(app, '到访时间')
      return button(app, '立即报备')
    },
    path: 'admin/distribution/client/create',
    message: '提交成功',
  },
  'a report that is accepted': {
    as: 'resident',
    from: '/main/client/updateClient',
    // 确认 on the card opens the decision, and the element named 通过报备申请 sends it. Path and account
    // do not identify an acceptance: `meanwhile` has the same user send another `status` to the
    // same path.
    async prepare(app) {
      await cardWith(app, '王建华').getByRole('button', { name: '确认' }).click()
      return app.named('通过报备申请')
    },
    path: 'admin/distribution/client/check',
    message: '报备成功',
  },
  'a recorded viewing': {
    as: 'agent',
    from: '/main/client/list',
    // The picture is made ready before `chooseFiles` runs, since arguments are awaited first. It
    // has to be attached before the submit button is handed over, or the viewing would go out
    // without it.
    async prepare(app) {
      await cardWith(app, '李雪梅').getByRole('button', { name: '添加带看' }).click()
      await fill(app, { 带看备注: '看中了南向三房' })
      await chooseFiles(app, button(app, '相册/拍照').first(), await picture(app))
      return submitButton(app)
    },
    path: 'admin/distribution/client/look',
    message: '提交成功',
  },
  'a new client': {
    as: 'agent',
    from: '/main/crm/show',
    // The prompt 请输入意向房源 is checked after 出租 has been chosen, so the button is returned once the
    // form no longer asks for it. The phone ends in 678, and the rival client in `meanwhile` has
    // 679: a single digit and the name separate the two.
    async prepare(app) {
      await fill(app, { 客户名称: '欧阳明', 联系电话: '13912345678' })
      await choose(app, '房源类型', '出租')
      await app.misses('请输入意向房源')
      return submitButton(app)
    },
    path: 'admin/client/intention/create',
    message: '提交成功',
  },
  'a talk with a client': {
    as: 'agent',
    from: `/main/crm/revisitshow?client_id=${clientCases.complete}`,
    // The address carries `client_id`, so the form needs only the text and any way of contact.
    async prepare(app) {
      await field(app, '跟进内容').fill('约了周六')
      await choose(app, '跟进方式')
      return submitButton(app)
    },
    path: 'admin/client/revisit/create',
    message: '提交成功',
  },

  // Places in a team
  'an application to an agency': {
    as: 'uncertifiedAgent',
    from: '/main/mycompany/list',
    prepare: agreedOn('安居经纪', '申请入驻'),
    path: 'agent/apply',
    message: '申请成功，请等待审核',
  },
  'a broker who is turned down': {
    as: 'agency',
    from: '/main/myagent/check',
    prepare: agreedOn('拒绝', '拒绝'),
    path: 'admin/agent/reject',
    message: '拒绝成功！',
  },
  'an application to a project': {
    as: 'adviser',
    from: '/main/adviser/house',
    prepare: placeBehind('申请入住', '入驻楼盘', '云境花园'),
    path: 'adviser/house/apply',
    message: '提交成功',
  },
  'an application to a channel': {
    as: 'adviser',
    from: `/house/distribution/detail?id=${cases.distribution.restricted}`,
    // The first tap raises the question, and the application goes out when the dialog is
    // confirmed.
    async prepare(app) {
      await app.tap('加入安居经纪')
      return dialogButton(app)
    },
    path: 'distribution/member/application/create',
    message: '申请成功，请等待审核',
  },

  // Messages
  'a comment': {
    as: 'member',
    from: `/news/detail?id=${cases.news.richText}`,
    async prepare(app) {
      await app.screen.getByPlaceholder('发表评论').fill('冬天换房确实划算，学到了。')
      return button(app, '发送')
    },
    path: 'comment/create',
    message: '你的评论将在审核通过后展示',
  },
  'an answer to a review': {
    as: 'agent',
    from: '/main/comment/list',
    // The card's 回复 control is found by its label and opens the form that `formWith` then waits
    // for.
    async prepare(app) {
      await cardWith(app, '周末临时约看').getByLabel('回复').click()
      return formWith({ 回复内容: '谢谢您的认可，有需要随时联系我。' })(app)
    },
    path: 'admin/comment/create',
    message: '提交成功',
  },
}

/**
 * `action` must be a key of `actions`, and `path` is where the rival request goes. `changes` is
 * empty when the path alone makes the difference, as with `through` against `reject`. `as` may
 * differ from the action's own account: the agent accepts an entrustment while the member cancels
 * it.
 */
type Meanwhile = [action: string, as: AccountName, path: string, changes: object]

/**
 * Similar requests by other users, or by the same one on another phone, while the result of an action is unknown. They
 * only differ in `changes`. The action itself has failed, so the app must not take them for its success.
 */
export const meanwhile: Meanwhile[] = [
  ['a new client', 'agent', 'admin/client/intention/create', { client_name: '乙', client_phone: '13912345679' }],
  ['a recharge', 'member', 'order/create', { good_num: 199 }],
  ['a withdrawal', 'member', 'admin/balance/extract/apply', { amount: 100 }],
  ['a published listing', 'agent', 'admin/sale/create', { title: '地面车位' }],
  ['a broker who is turned down', 'agency', 'admin/agent/through', {}],
  ['an entrustment that is accepted', 'member', 'admin/sale/entrust/cancel', {}],
  ['a report that is accepted', 'resident', 'admin/distribution/client/check', { status: 4, remark: '重复' }],
]

/** Selects a free promotion for the first listing. Resolves to the button that confirms the question. */
async function freePromotion(app: App, name: string) {
  // Three taps make up a promotion, and this is the first: with `name` 刷新 it opens the sheet for
  // the first listing.
  await app.screen.getByRole('article').first().getByRole('button', { name }).click()
  // The sheet is looked up from the page, as the dialog is. The caption is put together from
  // `name`, so 置顶 selects 免费置顶, and a promotion without such a free choice would fail here.
  await app.page
    .locator('.van-action-sheet')
    .getByRole('button', { name: `免费${name}` })
    .click()
  // The third tap would send the request, so it is left to the caller.
  return dialogButton(app)
}
