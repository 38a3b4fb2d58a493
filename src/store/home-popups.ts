import { defineStore } from 'pinia'
import { computed, ref } from 'vue'

/**
 * The store for the two popups of the home page: an advert and an invitation to log in. A value is true as long as its
 * popup may still open, because each popup opens only once.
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
