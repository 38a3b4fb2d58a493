import { defineStore } from 'pinia'
import { computed, shallowRef } from 'vue'
import { currentPage, router, type PageRoute } from '@/runtime'

type ReturnRoute = Pick<PageRoute, 'name' | 'path' | 'query'>

/** Where the user returns after a login. */
export const useLoginReturnStore = defineStore('login-return', () => {
  const beforeUrl = shallowRef<ReturnRoute>()

  /** With nothing, forgets the route. */
  function updateBeforeUrl(route?: ReturnRoute | '') {
    beforeUrl.value = route ? { name: route.name, path: route.path, query: route.query } : undefined
  }

  /** Log in first, then come back: to the page that is shown, unless another is named. */
  function actionBeforeUrl(route: ReturnRoute | undefined = currentPage()?.route) {
    updateBeforeUrl(route)
    return router.push({ name: 'mainLoginLogin' })
  }

  return { getBeforeUrl: computed(() => beforeUrl.value), updateBeforeUrl, actionBeforeUrl }
})
