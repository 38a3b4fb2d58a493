/*
 * Turns the site's settings into the sorted list of tabs to show. Each default tab reads its
 * settings under names built from its key, such as `news_sort`. Empty titles and subtitles keep
 * the defaults.
 */
import type { SettingValue } from '@/api'
import { isOn } from '@/utils'

/** The settings group "aspect". */
export type AspectSettings = Partial<Record<string, SettingValue>>

/**
 * The order matters: it gives the default positions, counted from 1, and decides between tabs with
 * equal `sort`.
 */
const DEFAULTS = [
  { key: 'news', title: '资讯', desc: '热门看点' },
  { key: 'activity', title: '楼盘活动', desc: '限时活动' },
  { key: 'asks', title: '问答', desc: '买房热问' },
  { key: 'quan', title: '微友圈', desc: '买房交流' },
  { key: 'houses', title: '购房圈', desc: '楼盘动态' },
  { key: 'vr', title: 'VR看房', desc: '身临其境' },
  { key: 'video', title: '短视频', desc: '视频看房' },
] as const

export interface DiscoverTabRecord {
  key: (typeof DEFAULTS)[number]['key']
  title: string
  desc: string
  sort: number
}

/** Returns the enabled tabs, with the titles and in the order that the site has set. */
export function discoverTabs(settings: AspectSettings, hasQuestions: boolean): DiscoverTabRecord[] {
  // The conversion to text before `||` keeps a `_sort` of 0; a missing or empty one gives `vr`,
  // for example, 6.
  return DEFAULTS.map(({ key, title, desc }, index) => ({
    key,
    title: String(settings[`${key}_title`] || title),
    desc: String(settings[`${key}_subtitle`] || desc),
    sort: Number(String(settings[`${key}_sort`] ?? '') || index + 1),
  }))
    .filter(({ key }) => isOn(settings[`${key}_switch`]) && (key !== 'asks' || hasQuestions))
    .sort((a, b) => a.sort - b.sort)
}
