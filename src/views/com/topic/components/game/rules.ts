/** Calculations and texts of a lucky draw. */
import type { LotteryRecord } from '@/api/records/campaign'
import type { ShareData } from '@/mixin'
import { phrase } from '@/utils'
import { artwork } from '../../../components/campaign/artwork'

export const UNLIMITED = -1
export const WHEEL_TIME = 4000
export const GRID_CELLS = 8
export const GRID_STEP = 120
const GRID_TIME = 5000

/** Returns the next angle of the wheel: after at least seven more turns, the middle of `sector` is at the top. */
export const wheelAngle = (angle: number, sector: number, sectors: number) =>
  angle + (360 - (angle % 360)) + 8 * 360 - ((sector - 0.5) * 360) / sectors

/** Returns the number of steps from the cell `from` to `to`, so that the highlight moves for at least five seconds. */
export function gridSteps(from: number, to: number) {
  let steps = Math.ceil(GRID_TIME / GRID_STEP)
  while ((from + steps) % GRID_CELLS !== to) steps++
  return steps
}

const LOOKS = {
  wheel: { page: '#E54314', frame: '#FFC86D', body: '#FFEDCF', banner: 'game_bg_0.jpg', bannerHeight: 100 },
  grid: { page: '#8845eb', frame: '#6929C8', body: '#FFF3F3', banner: 'game_bg1.jpg', bannerHeight: 170 },
}

export function lookOf(lottery: LotteryRecord) {
  const isWheel = Number(lottery.lottery_type) === 1
  const look = LOOKS[isWheel ? 'wheel' : 'grid']
  return {
    isWheel,
    page: lottery.background_color || look.page,
    frame: lottery.section_border_color || look.frame,
    body: lottery.section_background_color || look.body,
    banner: lottery.banner_img || artwork(look.banner),
    bannerHeight: look.bannerHeight,
  }
}

export function gameShare(lottery: LotteryRecord): ShareData {
  const { title, share_title, virtual_enrolls, clicks, clients } = lottery
  const onlookers = Number(virtual_enrolls) + Number(clicks) + Number(clients)
  return {
    title: (share_title || title || '') + (onlookers > 0 ? `${title ? '，' : ''}已有人${onlookers}围观` : ''),
    desc: lottery.share_desc || '',
    thumb: lottery.share_icon || lookOf(lottery).banner,
  }
}

/** Returns the rules of a lucky draw. `books`: the page has a booking form. */
export function ruleData(lottery: LotteryRecord, books: boolean): string[] {
  const earns = (way: string, times: unknown) => (Number(times) > 0 ? `${way}可获得抽奖${times}次。` : '')
  const ways =
    earns('邀请好友助力成功，达标', lottery.team_award_times) +
    earns('提交预约表单', books && lottery.appointment_award_times) +
    earns('访问小程序页面', lottery.visit_minapp_award_times)
  const term = {
    1: phrase`兑奖时间为${lottery.redeem_term_start_time}至${lottery.redeem_term_end_time}结束`,
    2: phrase`中奖当天开始计算,兑奖期限为${lottery.redeem_available_days}天内有效`,
  }[Number(lottery.redeem_term_type)]
  return [
    phrase`活动说明：${lottery.activity_desc}`,
    phrase`获取抽奖次数方法：${ways}`,
    phrase`兑奖须知：${lottery.redeem_desc}`,
    `兑奖期限：${term ?? ''}`,
    phrase`兑奖地址：${lottery.redeem_address}`,
    phrase`客服电话：${lottery.redeem_tel}`,
    '本次活动最终解释权归团队所有',
  ].filter(Boolean)
}
