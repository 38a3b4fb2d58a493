import { defineStore } from 'pinia'
import { computed, ref } from 'vue'

/** Whether the home page may still open its two popups, an advert and an invitation to log in. Each opens only once. */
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
