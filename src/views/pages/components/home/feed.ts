import { shallowReactive } from 'vue'
import { api, showFailure } from '@/api'
import type { PushResourceRecord } from '@/api/records/site'
import { resumable } from '@/mixin'
import type { Page } from '@/runtime'
import { readSpace, type MoreLink } from '@/utils'
import type { TabPlan } from './layout'

const PAGE_SIZE = 10

export interface Feed {
  tabs: readonly TabPlan[]
  /** The index of the selected tab; -1 before the first load. */
  current: number
  tabData: PushResourceRecord[]
  /** The next page to load. */
  scrollPage: number
  /** The feed is only "ended" after an empty page, not after a short one. */
  status: 'waiting' | 'loading' | 'error' | 'ended'
  more?: MoreLink
  change(index: number): void
  /** Loads the next page, or retries a failed one. */
  scrollGetData(): Promise<void>
}

/** Creates the endless list at the end of the home page. Each tab is a push space that is loaded page by page. */
export function createFeed(host: Page, tabs: readonly TabPlan[]): Feed {
  let latest = 0

  const feed: Feed = shallowReactive<Feed>({
    tabs,
    current: -1,
    tabData: [],
    scrollPage: 1,
    status: 'waiting',

    change(index) {
      if (index === feed.current) return
      Object.assign(feed, { current: index, tabData: [], scrollPage: 1, status: 'waiting', more: undefined })
      void feed.scrollGetData()
    },

    async scrollGetData() {
      const tab = tabs[feed.current]
      if (!tab || feed.status === 'loading' || feed.status === 'ended') return
      const mark = ++latest
      const query = { p: PAGE_SIZE, page: feed.scrollPage }
      feed.status = 'loading'
      const answer = await resumable(host, () => api.getPush(tab.space_uid, query)).catch(showFailure)
      if (mark !== latest) return
      if (!answer) return void (feed.status = 'error')

      const { data, ...more } = readSpace(answer.data)
      if (more.jump_url_url) feed.more = more
      if (!data.length) return void (feed.status = 'ended')
      Object.assign(feed, { tabData: [...feed.tabData, ...data], scrollPage: query.page + 1, status: 'waiting' })
    },
  })
  return feed
}
