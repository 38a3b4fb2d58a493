/*
 * Maps each tab key to the component of its feed; the record type demands an entry for every key
 * declared in `tabs.ts`.
 */
import { h, type Component } from 'vue'
import type { DiscoverTabRecord } from './tabs'
import vAspectActivity from './v-aspect-activity.vue'
import vAspectAsk from './v-aspect-ask.vue'
import vAspectHouses from './v-aspect-houses.vue'
import vAspectNews from './v-aspect-news.vue'
import vAspectQuan from './v-aspect-quan.vue'
import vAspectVr from './v-aspect-vr.vue'

/**
 * Reuses the quan feed with `onlyVideo` set.
 */
const vAspectVideo = () => h(vAspectQuan, { onlyVideo: true })

/** The feed of each tab. */
export const feeds: Record<DiscoverTabRecord['key'], Component> = {
  news: vAspectNews,
  activity: vAspectActivity,
  asks: vAspectAsk,
  quan: vAspectQuan,
  houses: vAspectHouses,
  vr: vAspectVr,
  video: vAspectVideo,
}
