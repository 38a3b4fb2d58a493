/** The lists from which a user can select a card to send. */
import { api, type Params } from '@/api'
import type { HouseRecord } from '@/api/records/house'
import type { ListingType, ManagedListingRecord } from '@/api/records/listing'
import type { AccountTypeKey } from '@/api/records/user'
import type { IconName } from '@/icons'
import type { FyData } from '@/store'
import { projectCard } from '@/utils/house-contact'
import { hindranceOf, type Listing } from '@/utils/listing'
import { listingCard } from '@/utils/listing-chat-card'

const TITLES = { houses: '新房', sales: '二手房', rents: '出租' }
/**
 * Derived from the titles, so a new kind needs a title before a tab can use it.
 */
type Kind = keyof typeof TITLES

/** A card to send. `hindrance` is the reason why other users cannot open its record at the moment. */
interface Offer {
  /**
   * The content of the message that is sent when the user selects this offer.
   */
  card: FyData
  hindrance?: string
}

export interface Picker {
  title: string
  icon: IconName
  /**
   * Building a picker requests nothing. Each tab fetches its own records when its `load` is
   * called, and a failed request rejects that promise.
   */
  tabs: { key: Kind; title: string; load(): Promise<Offer[]> }[]
}

type Source<Item> = (query: Params) => Promise<{ data: Item[] }>

function tab<Item>(key: Kind, source: Source<Item>, offerOf: (record: Item) => Offer, query?: Params) {
  // `p` comes after the spread, so a `query` cannot override it. There is one request per call and
  // no paging, so records that the answer leaves out cannot be selected.
  const load = async () => (await source({ ...query, p: 100 })).data.map((record) => offerOf(record))
  return { key, title: TITLES[key], load }
}

const project = (record: HouseRecord): Offer => ({ card: projectCard(record) })

/**
 * One endpoint serves all favourites, so `type` is needed twice: in the query to choose the
 * records, and in the card to describe them.
 */
const favouriteHomes = (type: ListingType) =>
  tab<Listing>(type, api.getMainApplyCollectParams, (listing) => ({ card: listingCard(listing, type) }), { type })

/**
 * Unlike favourites, a user's own listings carry a hindrance.
 */
const ownHomes = (type: ListingType, source: Source<ManagedListingRecord>) =>
  tab(type, source, (listing) => ({ card: listingCard(listing, type), hindrance: hindranceOf(listing) }))

/**
 * A function, because advisers and admins load their projects from different endpoints.
 */
const projects = (source: Source<HouseRecord>): Picker => ({
  title: '我的楼盘',
  icon: 'iconmaixinfang',
  tabs: [tab('houses', source, project)],
})

const favourites: Picker = {
  title: '我的收藏',
  icon: 'iconguanzhu',
  tabs: [
    tab('houses', api.getMainApplyCollectParams, project, { type: 'houses' }),
    favouriteHomes('sales'),
    favouriteHomes('rents'),
  ],
}

const listings: Picker = {
  title: '我的房源',
  icon: 'iconwodefangyuan',
  tabs: [ownHomes('sales', api.getMainSaleListParams), ownHomes('rents', api.getMainRentListParams)],
}

/**
 * Account types without an entry give undefined, so callers must handle a user who has no pickers.
 */
export const PICKERS: Partial<Record<AccountTypeKey | '', Picker[]>> = {
  member: [favourites],
  agent: [listings],
  adviser: [projects(api.getAdviserHouseParams)],
  admin: [projects(api.getAdminHousesListParams), listings],
}
