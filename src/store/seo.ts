import { defineStore } from 'pinia'
import { computed, shallowRef } from 'vue'
import { api, type Row } from '@/api'

/** The store for the visible page's SEO texts, such as its title and keywords for search engines. */
export const useSeoStore = defineStore('seo', () => {
  const metaInfo = shallowRef<Row>()

  async function actionMetaInfo({ routeName }: { routeName: string }) {
    const answer = await api.getSearchSeo(routeName).catch(() => undefined)
    if (answer) metaInfo.value = answer.data
  }

  return {
    getMetaInfo: computed(() => metaInfo.value),
    updateMetaInfo: (texts?: Row) => void (metaInfo.value = texts),
    actionMetaInfo,
  }
})
