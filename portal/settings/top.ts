/*
 * Supplies the texts and pictures of the page that sells top positions. Its two lists of
 * advantages go through `numbered`, which turns them into flat keys that are spread between the
 * fixed ones.
 */
import { tile } from './icon'
import { SERVICE_PHONE } from './pages'

type Item = [icon: string, title: string, tips: string]

/**
 * Counts from 1. The first item under "top_info_" gives `top_info_1`, with title and tips on two
 * lines of one string, and `top_info_1_image` with its tile. A prefix must be unique, or the later
 * list overwrites the earlier.
 */
const numbered = (prefix: string, color: string, items: Item[]) =>
  Object.fromEntries(
    items.flatMap(([icon, title, tips], at) => [
      [`${prefix}${at + 1}`, `${title}\n${tips}`],
      [`${prefix}${at + 1}_image`, tile(icon, color)],
    ]),
  )

/** The group "top": the page that advertises top promotions. */
export const topService = {
  top_image_mobile: '/pictures/banner/3.svg',
  top_note: '<p>让好房源排在列表最前面，被更多买家先看到。</p>',
  top_phone_switch: '1',
  top_phone_image: tile('phone', 'dd2222'),
  top_phone_color: '#DD2222',
  top_phone: SERVICE_PHONE.replaceAll(' ', ''),
  ...numbered('top_info_', 'dd2222', [
    ['arrow-bar-to-up', '排名靠前', '列表首屏展示'],
    ['eye', '更多浏览', '醒目置顶标记'],
    ['phone-call', '更多来电', '买家优先联系'],
  ]),
  top_title: '为什么选择置顶',
  top_desc: '<p>多数买家只看列表的前两屏。置顶期间，您的房源始终排在普通房源之前，不必反复刷新。</p>',
  ...numbered('top_ys_', '239be8', [
    ['bolt', '立即生效', '支付成功后马上排到前面'],
    ['calendar', '天数灵活', '可选套餐，也可自定义天数'],
    ['coin', '积分抵扣', '下单时可用积分抵扣部分金额'],
  ]),
  top_tuiguang_image_mobile: '/pictures/banner/5.svg?title=好房不用等&note=置顶越久，折扣越大',
  top_btn_mobile: '/pictures/button/1.svg?title=立即置顶',
}
