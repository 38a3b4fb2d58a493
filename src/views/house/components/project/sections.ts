import type { HouseRecord } from '@/api/records/house'
import type { SectionTab } from '@/mixin'
import { useGlobalStore } from '@/store'
import type { ProjectParts } from './parts'

/** The tabs of the section bar. A list that the record does not name at all keeps its tab. */
export function sectionsOf(house: HouseRecord, parts: ProjectParts): SectionTab[] {
  const sections: [key: string, title: string, shown: unknown][] = [
    ['base', '基本信息', true],
    ['houseNews', '楼盘时光', parts.newsData.length],
    ['lotteryInfo', '房源信息', parts.lottery.filled],
    ['lotteryEnroll', '报名信息', parts.lottery.filled],
    ['activity', '活动', true],
    ['adviser', '顾问', house.advisers?.length !== 0],
    ['status', '动态', parts.posts.filled],
    ['huxing', '户型', house.zlhx?.length !== 0],
    ['loudong', '沙盘', house.dzsp],
    ['map', '周边', house.map && useGlobalStore().getAppChecked],
    ['comment', '点评', parts.commentData?.length],
    ['ask', '问答', parts.pushed.data?.askData.length],
  ]
  return sections.flatMap(([key, title, shown]) => (shown ? { key, title } : []))
}
