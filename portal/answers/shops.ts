/*
 * Joins one user with rows of other tables to make a shop's record. Brokers point to their agency
 * through agency_id, so staffOf searches all users for them, and listingsOf uses it to widen an
 * agency's search to their listings. shopCard counts the rows anew on each call and stores nothing
 * itself.
 */
import type { ShopRecord } from '@/api/records/person'
import { communities } from '../city/communities'
import { houses } from '../city/houses'
import { isOnOffer, markets, type Listing, type Market } from '../city/listings'
import { isBookmarked, likesOf } from '../city/marks'
import { person, users, type User } from '../city/users'
import { random, type Context, type Db, type Sent } from '../core'
import { companyNews } from '../office/contributions'
import { placeOf } from '../settings/places'
import { houseCard } from './houses'
import { personOf } from './people'
import { chosenTitles } from './profile'

const staffOf = (db: Db, agency: User) => users.all(db).filter((user) => user.agency_id === agency.id)

/** Returns a user's listings. For an agency, this includes those of its brokers. */
function listingsOf(db: Db, market: Market, user: User): Listing[] {
  // A user without staff gets a list with just their own id, so brokers and agencies need no
  // separate branches.
  const owners = [user, ...staffOf(db, user)].map(({ id }) => id)
  return markets[market].all(db).filter((listing) => owners.includes(listing.user_id ?? 0))
}

/** Returns the public data of a broker, an adviser or a firm, for their page and for lists. */
export function shopCard(user: User, context: Context): Sent<ShopRecord> {
  // The seed holds only the user's id. Likes are drawn before service_num, so another draw between
  // them would change the latter.
  const dice = random(`shop ${user.id}`)
  const quarter = placeOf(user.region)?.title ?? ''
  // Keeps listings that are no longer on offer, because sales_deal counts those with a deal date.
  const forSale = listingsOf(context, 'sales', user)
  const sales = forSale.filter(isOnOffer).length
  const rents = listingsOf(context, 'rents', user).filter(isOnOffer).length
  const agency = users.find(context, user.agency_id)
  // Decides which mark applies: firms get yingyezhizhaorenzheng, and others get congyezige if
  // is_vip is 1.
  const isFirm = user.account_type_key === 'agency' || user.account_type_key === 'company'
  // The order of the spreads matters: personOf replaces equal fields of person, and chosenTitles,
  // being last, replaces any field before it.
  return {
    ...person(user, context),
    ...personOf(context, user.id),
    agency: agency ? { company: agency.company, nickname: agency.nickname, address: agency.address } : null,
    ...likesOf(context, 'users', { id: user.id, likes: user.is_new ? 0 : dice.int(12, 260) }),
    is_bookmark: isBookmarked(context, 'users', user.id),
    auths: {
      shenfenzhengrenzheng: { is_renzheng: true },
      yingyezhizhaorenzheng: { is_renzheng: isFirm },
      congyezige: { is_renzheng: !isFirm && user.is_vip === 1 },
    },
    sales,
    rents,
    valid_sales_count: sales,
    valid_rents_count: rents,
    sales_deal: forSale.filter((listing) => listing.date_deal).length,
    agent_regions: user.agent_regions ?? [user.region],
    agent_regions_title: [{ title: quarter }],
    main_community_title: communities
      .all(context)
      .filter((community) => community.agent_ids.includes(user.id))
      .slice(0, 3)
      .map(({ title }) => ({ title })),
    agents_count: staffOf(context, user).length,
    company_news_count: companyNews.all(context).filter(({ user_id, checked }) => user_id === user.id && checked === 1)
      .length,
    ...(user.account_type_key === 'adviser' && {
      service_num: user.is_new ? 0 : dice.int(40, 480),
      service_time_title: '09:00-21:00',
      adviser_houses: houses
        .all(context)
        .filter((house) => house.adviser_ids.includes(user.id))
        .slice(0, 3)
        .map((house) => houseCard(house, context)),
    }),
    ...chosenTitles(user, context),
  }
}
