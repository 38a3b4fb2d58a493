/*
 * Lists the communities tied to the current broker, each with that broker's placement in it, and
 * removes a user's own application while its object_id is still empty.
 */
import { knownCommunityIds } from '../../answers/profile'
import { communities } from '../../city/communities'
import { mine, paged, remove, type Endpoints } from '../../core'
import { communityApplications } from '../../office/contributions'
import { placementOf, placements } from '../../office/placements'

/** The communities that a broker knows well or is listed in, and the withdrawal of an application. */
export const brokersCommunities: Endpoints = {
  'GET agent/community'(context) {
    const broker = context.me()
    const placed = placements.all(context).filter((row) => mine(row, context))
    // Both sources can name the same community, so a Set merges them. The known ids pass through
    // Number because has() compares strictly: "7" would not match the row id 7.
    const ids = new Set([...knownCommunityIds(broker, context).map(Number), ...placed.map((row) => row.community_id)])
    const known = communities.all(context).filter(({ id }) => ids.has(id))
    return paged(context, known, {
      view({ id, title, thumb }) {
        const { is_bind, is_forever_top, date_top } = placementOf(context, broker, id)
        return { id, title, thumb, is_bind, is_forever_top, date_top }
      },
    })
  },

  'POST admin/apply/delete': remove(communityApplications, {
    where: (row, context) => mine(row, context) && !row.object_id,
  }),
}
