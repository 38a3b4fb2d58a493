import { communities } from '../city/communities'
import { profile, type User } from '../city/users'
import type { Db } from '../core'
import { districtOf, placeOf } from '../settings/places'
import { titles } from './titles'

export const communityLabels = (db: Db, ids: string[]) =>
  ids.flatMap((key) => {
    const community = communities.find(db, key)
    return community ? [{ key, title: community.title }] : []
  })

/** Returns the titles of the options, regions and communities in a profile. */
export const chosenTitles = (chosen: Partial<User>, db: Db) => ({
  ...titles(chosen, { service_time: 'service_time' }),
  ...(chosen.agent_regions && {
    agent_regions_title: chosen.agent_regions.map((key) => ({ key, title: placeOf(key)?.title ?? '' })),
  }),
  ...(chosen.main_community && { main_community_title: communityLabels(db, chosen.main_community) }),
})

/** Returns the communities that a broker knows well. By default these are the first ones that they serve. */
export const knownCommunityIds = (user: User, db: Db) =>
  user.main_community ??
  communities
    .all(db)
    .filter(({ agent_ids }) => agent_ids.includes(user.id))
    .slice(0, 3)
    .map(({ id }) => String(id))

/** Returns a user's own record for the profile forms. */
export function ownProfile(user: User, db: Db) {
  const hasRegions = ['agent', 'adviser', 'agency'].includes(user.account_type_key)
  const choices = {
    agent_regions: user.agent_regions ?? (hasRegions ? [districtOf(user.region)?.key ?? ''] : []),
    main_community: knownCommunityIds(user, db),
  }
  return { ...profile(user, db), ...choices, ...chosenTitles({ ...user, ...choices }, db) }
}
