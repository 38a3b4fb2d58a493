/*
 * Maps the name of a form to the account that opens it and the values that it starts with, so that
 * a form can be opened without walking to its page. `page`, `popup` and `booking` build the common
 * entries, while entries that need a stored record, other options or a query are written as
 * objects. The keys are checked against `FormName`, so a misspelt form is a type error, but a form
 * left out of the map is not. Some ids come from `cases` and follow the portal's data; the others
 * are plain numbers.
 */
import type { FormName } from '@/forms'
import { cases } from '../../../portal/city/cases'
import type { AccountName } from '../../../portal/city/users'
import type { FormScene } from '../../bench/form-scene'

/** The user of a form, and the values that its page passes to it. */
export interface Caller extends FormScene {
  /**
   * Entries such as `house_template`, `house_client_look` and `vote_participant` leave this out,
   * so a reader of the map has to cope with undefined.
   */
  as?: AccountName | 'visitor'
  /**
   * Set by `view_group` beside its popup. The values are strings, as in an address, so the id is
   * "1" here although `condo_tour_id` is the number 1 in the same entry.
   */
  query?: Record<string, string>
}

/**
 * Taken from the scene itself, so the builders below accept what the scene accepts, and a change
 * of its type shows up here as a type error.
 */
type Given = FormScene['defaultData']

/**
 * With an account alone, the result still has the key: `page('visitor')` gives `{ as: 'visitor',
 * defaultData: undefined }`. Spreading it over another caller would therefore erase that caller's
 * values.
 */
const page = (as: Caller['as'], defaultData?: Given): Caller => ({ as, defaultData })
/**
 * A title does not identify a form, because several share one: "红包报名" belongs to both `view_red`
 * and `view_red_pay`. Look entries up by form name instead.
 */
const popup = (title: string, as: Caller['as'], defaultData?: Given): Caller => ({ popup: title, as, defaultData })
/**
 * `more` is spread last, so it can add values or replace the two set here. For example,
 * `booking('houses', { topic_id: 1 })` passes `object_type` "houses", `object_id` 1 and `topic_id`
 * 1.
 */
const booking = (object_type: string, more?: Given) =>
  popup('预约看房', 'visitor', { object_type, object_id: 1, ...more })
/**
 * Several entries share this one object rather than a copy, so code that receives it as
 * `defaultData` must not modify it. `account_unbind` spreads it into a new object because it adds
 * `oauth_type`.
 */
const own = { phone: '13800000001' }

/**
 * How the pages of the app open their forms. A form that is not listed has its own page, without values, for brokers.
 */
export const callers: Partial<Record<FormName, Caller>> = {
  account_unbind: page('member', { ...own, oauth_type: 'email' }),
  bind_phone: page('visitor'),
  bind_phone_old: page('visitor'),
  bind_register: page('visitor', { oauth_id: 'wechat-1', oauth_type: 'wechat' }),
  bindphone: page('member'),
  check_tel: page('member', own),
  forget_mailbox: page('visitor'),
  forget_tel: page('visitor'),
  login_pwd: page('visitor'),
  login_tel: page('visitor'),
  password_old: page('member'),
  password_phone: page('member', own),
  register: page('visitor'),
  user_close: page('member', own),

  auth_bank: page('member', { auth_key: 'yinhangkarenzheng' }),
  auth_idcard: page('member', { auth_key: 'shenfenzhengrenzheng' }),
  auth_license: page('agency', { auth_key: 'yingyezhizhaorenzheng' }),
  member_company: page('agency'),
  member_service_time: page('adviser'),
  update_adviser: page('member'),
  update_agency: page('member'),
  update_agent: page('member'),
  update_company: page('member'),

  companynews: page('agency'),
  house_template: { defaultOptions: { template_type: [{ key: 'sffx', title: '税费分析' }] } },
  moment: page('member'),
  moment_adviser: page('adviser'),
  moment_agency: page('agency'),
  moment_company: page('company'),

  client_demand: page('agent', { client_id: 1 }),
  houses_appointment: page('adviser'),
  houses_follow: page('adviser', { appointment_id: 3 }),
  houses_demand: { as: 'adviser', record: { id: 1 } },
  rentdemand: page('member'),
  rententrust: page('member'),
  rententrust_hidden: page('member', { be_entrust_id: 11 }),
  saledemand: page('member'),
  saleentrust: page('member'),
  saleentrust_hidden: page('member', { be_entrust_id: 11 }),

  adviserapply: page('adviser'),
  chanteam: page('agency'),
  chanteam_no_check: { as: 'agency', record: { id: 1 } },
  groupbuy_check: page('company'),
  house_client_deal: { as: 'resident', record: { id: 4 } },
  house_client_look: { record: { id: 2 } },
  house_client_no_check: { as: 'resident', record: { id: 1 } },
  house_commission: page('agent', { distribution_id: 1 }),
  house_look_no_check: { as: 'resident', record: { id: 3 } },
  invitation: page('company'),
  red_check: page('company'),
  team_item: page('company', { role_id: 2 }),
  view_client: page('agent', { distribution_id: 1 }),

  onlinement: page('member', { choose_id: 1 }),
  view_activity: popup('楼盘活动', 'visitor', { house_activity_id: 1 }),
  view_group: { ...popup('立即报名', 'visitor', { condo_tour_id: 1 }), query: { id: '1' } },
  view_group_hidden: popup('看房团报名', 'visitor', { condo_tour_id: 1, house_id: 1 }),
  view_groupbuy: popup('团购报名', 'visitor', { house_groupbuy_id: cases.groupbuy.free }),
  view_groupbuy_pay: popup('团购报名', 'member', { good_id: cases.groupbuy.paid, point_money: 99 }),
  view_intention: popup('开盘提醒', 'visitor', { house_id: 1, category: 'kaipantongzhi' }),
  view_intention2: popup('余房查询', 'visitor', { house_id: 1, category: 'yufangchaxun' }),
  view_news: popup('活动报名', 'member', { news_id: 1 }),
  view_red: popup('红包报名', 'visitor', { red_packet_id: cases.redPacket.free }),
  view_red_pay: popup('红包报名', 'member', { good_id: cases.redPacket.paid, point_money: 9.9 }),
  view_special: popup('预约特价房', 'member', { house_special_id: 2 }),
  view_special_pay: popup('预约特价房', 'member', { good_id: 1, point_money: 500 }),

  ask: page('member'),
  comment_reply: page('agent', { object_id: 11, pid: 1 }),
  view_answer: page('member', { object_id: cases.question.unanswered }),
  view_comment_adviser: page('member', { object_type: 'users', object_id: 41 }),
  view_comment_broker: page('member', { object_type: 'users', object_id: 11 }),
  view_comment_houses: page('member', { object_id: 1 }),
  view_vote: page('company', { project_id: 5, object_type: 'houses' }),
  view_vote_user: page('adviser', { project_id: 6, object_type: 'advisers', object_id: 41 }),
  vote_participant: { record: { id: 1 } },

  view_appointment: booking('houses'),
  view_appointment_rent: booking('rents'),
  view_appointment_sale: booking('sales'),
  view_game_appointment: booking('houses'),
  view_topic: booking('houses', { topic_id: 1 }),
  view_news_paper: popup('订阅楼市日报', 'visitor', { category: 'paper' }),
  view_online: page('member', { category: 'feedback' }),
  view_price_assess: page('member'),
  view_rent_report: popup('举报房源', 'member', { object_id: 1 }),
  view_sale_bargain: popup('询底价', 'visitor', { sale_id: 1 }),
  view_sale_report: popup('举报房源', 'member', { object_id: 1 }),
  view_subscribe_community: popup('订阅小区', 'member', { community_id: 1 }),
  view_topic_discounts: popup('领取优惠', 'visitor', { topic_id: 1 }),
}
