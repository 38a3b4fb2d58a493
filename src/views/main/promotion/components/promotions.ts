/** The promotions that are sold as plans, by the route of their page. */
import type { ResourceFeeDayRecord } from '@/api/records/listing'
import type { GoodType } from '@/api/records/order'
import type { RouteName } from '@/runtime'
import { phrase } from '@/utils'

export interface Promotion {
  /** The `type` of the promotion's plans. */
  type: number
  good_type: GoodType
  button: string
  /** Shown instead of the page if the site has no plans. */
  hint: string
  /** Returns the benefits of a plan by label. */
  terms(plan: ResourceFeeDayRecord): Record<string, string>
}

const lasting = (label: string) => (plan: ResourceFeeDayRecord) => ({ [label]: phrase`${plan.value}天` })

export const promotions: Partial<Record<RouteName, Promotion>> = {
  mainRefreshZhineng: {
    type: 0,
    good_type: 'refresh',
    button: '立即刷新',
    hint: '请联系管理员设置刷新方案',
    terms: ({ value, interval }) => ({ 刷新次数: phrase`${value}次`, 刷新时间: phrase`每隔${interval}个小时` }),
  },
  mainTopPay: {
    type: 1,
    good_type: 'top',
    button: '立即置顶',
    hint: '请联系管理员设置置顶价格',
    terms: lasting('置顶天数'),
  },
  mainTitleredList: {
    type: 2,
    good_type: 'red',
    button: '立即设置',
    hint: '请联系管理员设置描红方案',
    terms: lasting('标题描红天数'),
  },
  mainRecommendList: {
    type: 3,
    good_type: 'recommend',
    button: '立即设置',
    hint: '请联系管理员设置推荐方案',
    terms: lasting('推荐标记天数'),
  },
}

export const isDayCount = (text: string) => /^[1-9]\d*$/.test(text)

/** Replaces Chinese punctuation in a list of times, because the server cannot read "08：00，13：00". */
export const plainTimes = (typed: string) =>
  typed
    .trim()
    .replaceAll('：', ':')
    .replace(/[，、]/g, ',')

/** Whether a text is a list of times such as "08:00,13:00". */
export const isTimeList = (text: string) => text.split(',').every((time) => /^(2[0-3]|[01]\d):[0-5]\d$/.test(time))
