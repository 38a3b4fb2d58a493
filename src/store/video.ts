import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import type { Id } from '@/api'
import { network, type ConnectionType } from '@/platform/network'

/** The playing video, and whether the user allows videos without wifi. */
export const useVideoStore = defineStore('video', () => {
  const networkType = ref<ConnectionType>()
  const videoPlay = ref(false)
  const videoplayId = ref<Id>(0)

  return {
    getNetworkType: computed(() => networkType.value),
    /** The user has agreed to play videos without wifi. */
    getVideoPlay: computed(() => videoPlay.value),
    /** The id of the playing video; 0 for none. */
    getVideoplayId: computed(() => videoplayId.value),
    updateVideoPlay: () => void (videoPlay.value = true),
    updateVideoplayId: (id?: Id) => void (videoplayId.value = id || 0),
    actionNetworkType: () => network.watch((type) => (networkType.value = type)),
  }
})
