import { defineStore } from 'pinia'
import { computed, ref } from 'vue'

/** What the home page may still show of its own accord: its pop-up advert, and its invitation to log in. */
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
