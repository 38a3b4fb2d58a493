import { useUsersStore } from '@/store'
import { getStore, setStore } from '@/store/stored'

const KEY = 'openid'
const KEPT_DAYS = 100

/** Keeps the name under which WeChat or QQ knows the user, and under which it pays them. */
export function keepOpenid(openid?: string) {
  const user_id = useUsersStore().getUserinfoId
  if (openid && user_id) setStore(KEY, { openid, user_id }, KEPT_DAYS)
}

/** That name, unless it is another user's. */
export function ownOpenid(): string | undefined {
  const kept = getStore<{ openid?: string; user_id?: unknown }>(KEY)
  return kept?.user_id === useUsersStore().getUserinfoId ? kept.openid : undefined
}
