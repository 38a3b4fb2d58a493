/** Data about the other user of a chat. */
import type { PeerRecord, PeerTrackRecord } from '@/api/records/chat'
import { personOf } from '../../answers/people'
import { shopCard } from '../../answers/shops'
import { houses } from '../../city/houses'
import { isOnOffer, sales } from '../../city/listings'
import { inTurn } from '../../city/sketching'
import { users, type User } from '../../city/users'
import {
  hoursAgo,
  paged,
  random,
  refuse,
  times,
  type Context,
  type Endpoints,
  type Handler,
  type Sent,
} from '../../core'
import { selectionVisits } from '../houses/selections'

function peerCard(user: User, context: Context): Sent<PeerRecord> {
  const { account_type_key: account_type, account_type_title, wechat_account, card_qr_code } = user
  // Fallback for users whose shop card has no service number; members get 0. The seed contains the
  // user's id, so the number belongs to the user.
  const served = account_type === 'member' ? 0 : random(`served ${user.id}`).int(40, 480)
  return {
    ...personOf(context, user.id),
    account_type,
    account_type_title,
    service_num: shopCard(user, context).service_num ?? served,
    wechat_account,
    card_qr_code,
  }
}

/** Searches users by chat account. */
export const searchPeer: Handler = (context) =>
  users
    .all(context)
    .filter(({ yx_accid }) => yx_accid === context.query.yx_accid)
    .map((user) => peerCard(user, context))

/**
 * Pairs of action type and page name. Calls and chats have no page.
 */
const ACTIONS = [
  ['view', '详情页'],
  ['im', ''],
  ['view', '相册'],
  ['call', ''],
  ['enroll', '预约看房'],
] as const
/** The age of the latest actions in hours. The others are 36 hours apart, and start 40 days ago. */
const RECENT = [0.1, 0.6, 3, 7, 20, 30, 50, 9.5 * 24]

function tracksOf(context: Context, client: User): PeerTrackRecord[] {
  // The keys become the tracks' `object_type`. The only shop is the viewer's own, as an adviser
  // sees how a client moved around their pages. Sales that are not on offer are left out.
  const places = {
    houses: houses.all(context),
    users: [{ title: `${context.me().nickname}的店铺` }],
    sales: sales.all(context).filter(isOnOffer),
  }
  // Five actions and three kinds of places have no common divisor, so all 15 combinations occur
  // before one repeats.
  return times(24, (id) => {
    const [action_type, action] = inTurn(ACTIONS, id)
    const [object_type, records] = inTurn(Object.entries(places), id)
    // The ages grow with the id, so the newest track comes first. Ids 1 to 8 use `RECENT`; id 9 is
    // 960 hours old, which is 40 days, and id 24 is 960 + 15 * 36 = 1500 hours old. Adding the
    // client's id to the title's position gives different clients different objects.
    return {
      id,
      title: inTurn(records, client.id + id).title,
      action_type,
      action,
      object_type,
      source: inTurn(['APP', '微信小程序'], id),
      action_at: hoursAgo(RECENT[id - 1] ?? 40 * 24 + (id - RECENT.length - 1) * 36),
    }
  })
}

export const peers: Endpoints = {
  'GET client/intention/view'(context) {
    // Has to come before the check below, which would refuse members.
    if (context.query.object_type === 'choose_rooms') return selectionVisits(context)
    if (context.me().account_type_key === 'member') refuse('无权查看')
    const client = users.find(context, context.query.client_id)
    // An unknown client gives an empty page, not an error.
    return paged(context, client ? tracksOf(context, client) : [], { by: ['action_type'] })
  },
}
