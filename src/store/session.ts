import { session } from '@/api/request'
import { router } from '@/runtime'
import { useUsersStore } from './users'

/** Gives the road of a request what it needs of the login, and of the pages that an answer can lead to. */
export function connectSession() {
  const users = useUsersStore()
  session.token = () => users.getToken
  session.renew = (token) => users.actionToken({ token, bool: false })
  session.logOut = () => users.updateUserinfo()
  session.askLogin = () => router.replace({ name: 'mainLoginLogin' })
  session.showMissing = () => router.replace({ name: 'commonError404' })
}
