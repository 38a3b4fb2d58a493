import { shopCard } from '../../answers/shops'
import { bookmarks } from '../../city/marks'
import { moments } from '../../city/moments'
import type { User } from '../../city/users'
import { list, random, type Endpoints } from '../../core'
import { packages } from '../../office/plans'

/** The counters that wait for a user, by account type. */
const WAITING: Record<User['account_type_key'], string[]> = {
  member: ['comment_user_to_self'],
  agent: ['sale_entrust', 'sale_appointment', 'distribution_commission_application_check'],
  agency: ['agency_agent_create', 'distribution_member_application'],
  adviser: ['company_appointment_house', 'house_comment'],
  company: ['company_groupbuy_enroll', 'distribution_commission_application'],
  admin: ['company_red_packet_enroll'],
  resident: ['distribution_client_update'],
}

/** The figures of the member's home. */
export const dashboard: Endpoints = {
  'GET admin/main/index'(context) {
    const user = context.me()
    const { id, clicks, account_type_key } = user
    const { int } = random(`dashboard ${id}`)
    return {
      stat: { sale_create: { today: 0 }, rent_create: { today: 0 } },
      shop: {
        house_clicks: clicks * 3,
        inquiries: int(20, 90),
        trends: moments.all(context).filter((post) => post.user_id === id).length,
        clicks,
        bookmarks: bookmarks.all(context).filter((mark) => mark.object_type === 'users' && mark.object_id === id)
          .length,
        likes: shopCard(user, context).likes,
      },
      shares: { consult_count: int(5, 30), view_count: int(100, 600), enroll_count: int(1, 12), subscribe_count: 0 },
      red_dot: WAITING[account_type_key].map((key) => ({ key, count: int(1, 4) })),
    }
  },

  'GET admin/resource/package/list': list(packages, { by: ['roles'] }),
}
