import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import type { Id } from '@/api'
import { network, type ConnectionType } from '@/platform/network'

/** The store for videos: which one is playing, and whether the user has agreed to play videos without wifi. */
export const useVideoStore = defineStore('video', () => {
  const networkType = ref<ConnectionType>()
  const videoPlay = ref(false)
  const videoplayId = ref<Id>(0)

  return {
    getNetworkType: computed(() => networkType.value),
    /** Whether the user has agreed to play videos without wifi. */
    getVideoPlay: computed(() => videoPlay.value),
    /** The id of the video that is playing, or 0 if there is none. */
    getVideoplayId: computed(() => videoplayId.value),
    updateVideoPlay: () => void (videoPlay.value = true),
    updateVideoplayId: (id?: Id) => void (videoplayId.value = id || 0),
    actionNetworkType: () => network.watch((type) => (networkType.value = type)),
  }
})
