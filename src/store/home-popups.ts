import { defineStore } from 'pinia'
import { computed, ref } from 'vue'

/**
 * The store for the two popups of the home page: an advert (`indexAd`) and an invitation to log in (`indexGuideLogin`).
 * Both values start as true. A value becomes false when the user has seen the popup, so that it does not open again.
 */
export const useHomePopupsStore = defineStore('home-popups', () => {
  const indexAd = ref(true)
  const indexGuideLogin = ref(true)

  return {
    getIndexAd: computed(() => indexAd.value),
    getIndexGuideLogin: computed(() => indexGuideLogin.value),
    updateIndexAd: (flag = false) => void (indexAd.value = flag),
    updateIndexGuideLogin: (flag = false) => void (indexGuideLogin.value = flag),
  }
})
