import { computed } from 'vue'
import { usePage } from '@/runtime'
import { useUsersStore } from '@/store'

/** The id of the friend whose link opened this page; nothing on one's own link. The login may come after the page. */
export function useFriend() {
  const { share_from } = usePage().query
  const users = useUsersStore()
  return computed(() => (share_from && share_from !== String(users.getUserinfoId) ? share_from : undefined))
}
