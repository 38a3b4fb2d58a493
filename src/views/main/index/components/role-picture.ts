import type { Userinfo } from '@/api/records/user'
import { hasPaidRole } from './filter'

/** Returns the file name of the picture for a user's role. */
export const rolePicture = (user: Userinfo) =>
  hasPaidRole(user) ? `main_${user.account_type_key}_${user.role_key}.png` : 'main_member_1.png'
