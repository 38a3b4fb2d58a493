/*
 * Builds the section tabs of a project's page from its record and its separately loaded parts. A
 * table gives each tab a key, a title and a condition, and the tabs that pass keep the order of
 * the table.
 */
import type { HouseRecord } from '@/api/records/house'
import type { ShareUserData } from '@/api/records/user'
import type { SectionTab } from '@/mixin'
import { useGlobalStore } from '@/store'
import type { ProjectParts } from './parts'

/**
 * Returns the tabs of the section bar. On a shared page there is none for advisers, because the sharer replaces them.
 */
export function sectionsOf(house: HouseRecord, parts: ProjectParts, sharer?: ShareUserData): SectionTab[] {
  // The condition can have any type: a count of 0, an empty text or undefined hides the tab, as
  // happens for parts without data yet.
  const sections: [key: string, title: string, shown: unknown][] = [
    ['base', '基本信息', true],
    ['houseNews', '楼盘时光', parts.newsData.length],
    ['lotteryInfo', '房源信息', parts.lottery.filled],
    ['lotteryEnroll', '报名信息', parts.lottery.filled],
    ['activity', '活动', true],
    ['adviser', '顾问', !sharer && house.advisers?.length],
    ['status', '动态', parts.posts.filled],
    ['huxing', '户型', house.zlhx?.length],
    ['loudong', '沙盘', house.dzsp],
    ['map', '周边', house.map && useGlobalStore().getAppChecked],
    ['comment', '点评', parts.commentData?.length],
    ['ask', '问答', parts.pushed.data?.askData.length],
  ]
  return sections.flatMap(([key, title, shown]) => (shown ? { key, title } : []))
}
