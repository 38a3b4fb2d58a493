/*
 * Links the channel's member list and its review list to their routes.
 */
import type { ListTab } from '@/mixin'

export const channelTabs: ListTab[] = [
  { title: '渠道成员', route: 'mainChanteamList' },
  { title: '成员审核', route: 'mainChanteamChecklist' },
]
