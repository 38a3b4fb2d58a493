/*
 * Links the two question-and-answer tabs to their pages by route name.
 */
import type { ListTab } from '@/mixin'

export const askTabs: ListTab[] = [
  { title: '我的提问', route: 'mainAskAsk' },
  { title: '我的回答', route: 'mainAskAnswer' },
]
