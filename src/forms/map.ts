/*
 * Maps the name of a form to a function that imports its module on demand. The `satisfies` check
 * requires a `FormFileRecord` as each default export, yet keeps the exact names as keys.
 */
import type { FormFileRecord } from './types'

/** Every form by its name. Each is fetched when it is first opened; the "inherit_" ones are fragments of others. */
export const formFileMap = {
  // The paths are literal texts, because a bundler has to see them to split the forms into
  // separate chunks.
  account_unbind: () => import('./account/account_unbind'),
  bind_phone: () => import('./account/bind_phone'),
  bind_phone_old: () => import('./account/bind_phone_old'),
  bind_register: () => import('./account/bind_register'),
  bindphone: () => import('./account/bindphone'),
  check_tel: () => import('./account/check_tel'),
  forget_mailbox: () => import('./account/forget_mailbox'),
  forget_tel: () => import('./account/forget_tel'),
  login_pwd: () => import('./account/login_pwd'),
  login_tel: () => import('./account/login_tel'),
  password_old: () => import('./account/password_old'),
  password_phone: () => import('./account/password_phone'),
  register: () => import('./account/register'),
  user_close: () => import('./account/user_close'),

  // Forms such as the one from `viewingBooking` import these two fragments directly and put the
  // objects in `inherit`, without a lookup by name here.
  inherit_share_from: () => import('./visitor/inherit_share_from'),
  inherit_view_appointment: () => import('./visitor/inherit_view_appointment'),
  view_appointment: () => import('./visitor/view_appointment'),
  view_appointment_rent: () => import('./visitor/view_appointment_rent'),
  view_appointment_sale: () => import('./visitor/view_appointment_sale'),
  view_game_appointment: () => import('./visitor/view_game_appointment'),
  view_topic: () => import('./visitor/view_topic'),
} satisfies Record<string, () => Promise<{ default: FormFileRecord }>>
