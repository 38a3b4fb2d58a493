import { defineStore } from 'pinia'
import { computed, shallowRef } from 'vue'
import { currentPage, router, type PageRoute } from '@/runtime'
import { useUsersStore } from './users'

type ReturnRoute = Pick<PageRoute, 'name' | 'query' | 'given' | 'meta'>

/** Where the user returns after a login. */
export const useLoginReturnStore = defineStore('login-return', () => {
  const users = useUsersStore()
  /** The page, and the user who stood on it. */
  const before = shallowRef<{ route: ReturnRoute; user: unknown }>()

  /** Another user's page is none to return to if it needs a login, and else brings nothing of theirs along. */
  const getBeforeUrl = computed((): ReturnRoute | undefined => {
    const { route, user } = before.value ?? {}
    if (!route || !user || user === users.getUserinfoId) return route
    return route.meta.rules ? undefined : { ...route, given: {} }
  })

  /** With nothing, forgets the route. */
  function updateBeforeUrl(route?: ReturnRoute | '', user: unknown = users.getUserinfoId) {
    before.value = route ? { route, user } : undefined
  }

  /** Log in first, then come back: to the page that is shown, unless another is named. */
  function actionBeforeUrl(route: ReturnRoute | undefined = currentPage()?.route) {
    updateBeforeUrl(route)
    return router.push({ name: 'mainLoginLogin' })
  }

  return { getBeforeUrl, updateBeforeUrl, actionBeforeUrl }
})
