import { computed } from 'vue'
import { usePage } from '@/runtime'
import { useUsersStore } from '@/store'

/**
 * Returns the id of the friend whose link has opened this page, or undefined if the link is the user's own. The id is
 * computed, because the user may log in later.
 */
export function useFriend() {
  const { share_from } = usePage().query
  const users = useUsersStore()
  return computed(() => (share_from && share_from !== String(users.getUserinfoId) ? share_from : undefined))
}
