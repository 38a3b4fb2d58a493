import { defineStore } from 'pinia'
import { computed, shallowRef } from 'vue'
import type { ShareUserData } from '@/api/records/user'
import { isOn } from '@/api/switches'
import { useGlobalStore } from './global'

/** Stores the user whose shared link was opened last. Later pages can show this user as the person to contact. */
export const useSharerStore = defineStore('sharer', () => {
  const shareUserData = shallowRef<ShareUserData>()

  function updateShareUserData(user?: ShareUserData) {
    const isKept = isOn(useGlobalStore().getGlobalControl['control_m.control_m_share_all_switch'])
    shareUserData.value = isKept ? user : undefined
  }

  return { getShareUserData: computed(() => shareUserData.value), updateShareUserData }
})
