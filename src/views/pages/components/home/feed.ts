import { shallowReactive } from 'vue'
import { api, showFailure } from '@/api'
import type { PushResourceRecord } from '@/api/records/site'
import { resumable } from '@/mixin'
import { unseen } from '@/mixin/list-data'
import { deletedRecords } from '@/mixin/listed-rows'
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
  /** Returns to the first tab, and loads it again from its start. */
  reset(): void
  /** Loads the next page, or retries a failed one. */
  scrollGetData(): Promise<void>
}

/** Creates the endless list at the end of the home page. Each tab is a push space that is loaded page by page. */
export function createFeed(host: Page, tabs: readonly TabPlan[]): Feed {
  let latest = 0

  function start(changes: Partial<Feed>) {
    Object.assign(feed, { ...changes, scrollPage: 1, status: 'waiting' })
    void feed.scrollGetData()
  }

  const feed: Feed = shallowReactive<Feed>({
    tabs,
    current: -1,
    tabData: [],
    scrollPage: 1,
    status: 'waiting',

    change(index) {
      if (index !== feed.current) start({ current: index, tabData: [], more: undefined })
    },

    reset() {
      // Keep the old items of the first tab until the new ones arrive.
      if (feed.current === 0) start({})
      else feed.change(0)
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
      const isFirst = query.page === 1
      // Records that were missing before are back if the portal lists them again.
      if (isFirst) deletedRecords.clear()
      const kept = isFirst ? [] : feed.tabData
      const tabData = [...kept, ...unseen(data, kept)]
      if (!data.length) return void Object.assign(feed, { tabData, status: 'ended' })
      Object.assign(feed, { tabData, scrollPage: query.page + 1, status: 'waiting' })
    },
  })
  return feed
}
