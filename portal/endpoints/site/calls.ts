/*
 * Hands out phone numbers for contacts and records that a contact took place. `privacyNumber` and
 * `listingPhone` first look up the record to be called and then build the answer from its stored
 * id. The recording endpoint is separate, so the client has to call it in addition.
 */
import { isForVips } from '../../answers/listings'
import { markets } from '../../city/listings'
import { objectNamed } from '../../city/objects'
import { users } from '../../city/users'
import { mine, random, refuse, type Context, type Endpoints } from '../../core'
import { clients, noteDeed } from '../../office/clients'
import { creditShare, VISIT } from '../../office/shares'
import { setting } from '../../settings'

/** The switchboard of all privacy numbers. They only differ in their extension. */
export const SWITCHBOARD = '17000000000'

/**
 * The extension has four digits, drawn from 1000 to 9999 with the callee's text as input. The text
 * names the kind as well as the id, so listing 5 for sale and listing 5 for rent are different
 * callees.
 */
const throughSwitchboard = (callee: string) => ({
  secret_no: SWITCHBOARD,
  extension_no: String(random(callee).int(1000, 9999)),
  is_secret_no_enabled: true,
})

function privacyNumber(context: Context) {
  const { object_type, object_id, user_id } = context.query
  // A `user_id` decides alone, and the object parameters are then ignored.
  if (user_id) return throughSwitchboard(`users ${users.get(context, user_id).id}`)
  if (!object_type) refuse('缺少联系对象')
  // Clients need their own branch, because only the user they belong to may reach them.
  if (object_type === 'clients')
    return throughSwitchboard(`clients ${clients.get(context, object_id, (client) => mine(client, context)).id}`)
  return throughSwitchboard(`${object_type} ${objectNamed(context, object_type, object_id).object_id}`)
}

function listingPhone(context: Context) {
  const { object_type: market, object_id } = context.query
  const caller = context.me()
  if (market !== 'sales' && market !== 'rents') refuse('对象类型无效')
  const listing = markets[market].get(context, object_id)
  // A listing for VIPs remains open to the user who published it, even without VIP status.
  if (isForVips(context, listing) && !caller.is_vip && listing.user_id !== caller.id) refuse('您还不是vip，暂无法查看')
  // If the setting isn't 1, the caller gets the listing's own phone number and an empty extension.
  return Number(setting(context, 'secret_no.is_open_secret_no')) === 1
    ? throughSwitchboard(`${market} ${listing.id}`)
    : { secret_no: listing.phone, extension_no: '', is_secret_no_enabled: false }
}

export const calls: Endpoints = {
  'GET secret-no/get': privacyNumber,
  'GET get-house-phone': listingPhone,
  'GET client/action/create'(context) {
    const { action_type = '', object_type = '', object_id, share_from, spm } = context.query
    const about = { object_type, object_id: Number(object_id) }
    // Uses `context.user` instead of `me()`, so visitors who aren't logged in can be passed on as
    // well.
    noteDeed(context, context.user, about, action_type, action_type === 'im' ? '在线微聊' : '电话咨询', share_from)
    creditShare(context, spm, VISIT.consultation)
  },
}
