import type { Id } from '@/api'
import type { MomentRecord } from '@/api/records/content'
import type { RouteName } from '@/runtime'
import { zelDw } from './filters'
import { phrase } from './format'
import { joinRooms, whyGone } from './listing'
import {
  builtArea,
  housePrice,
  inWords,
  listingArea,
  listingPrice,
  planArea,
  planPrice,
  unitPrice,
  type Quantity,
} from './presenters'

/** The content of the small card for a record that a post links to. `name` is the route that the card opens. */
export interface LinkedRecord {
  name: RouteName
  id: Id
  title: string
  thumb?: string
  facts: string
  price: Quantity
}

interface Options {
  /** Whether the card of a residential community also shows the year in which it was built. */
  yearBuilt?: boolean
}

type Reader = (post: MomentRecord, options: Options) => LinkedRecord | undefined

const faceOf = ({ title, thumb }: Pick<LinkedRecord, 'title' | 'thumb'>) => ({ title, thumb })

const floorPlan: Reader = ({ house_type_id, house_type: plan }) => {
  if (!house_type_id || !plan) return undefined
  return {
    name: 'housesDoorDetail',
    id: plan.id,
    ...faceOf(plan),
    facts: `${joinRooms(plan, 'shi', 'wei', 'ting')} ${planArea(plan)}`,
    price: planPrice(plan),
  }
}

const project: Reader = ({ house_id: id, house }) => {
  if (!id || !house) return undefined
  return {
    name: 'housesDetail',
    id,
    ...faceOf(house),
    facts: builtArea(house),
    price: housePrice(house),
  }
}

const listing: Reader = ({ object_type, object_id, object }) => {
  const isSale = object_type === 'sales'
  if (!object_id || !object || !(isSale || object_type === 'rents')) return undefined
  return {
    name: isSale ? 'saleDetail' : 'rentDetail',
    id: object.id,
    ...faceOf(object),
    facts: phrase`${whyGone(object)} ` + `${joinRooms(object, 'shi', 'ting', 'wei')} ${inWords(listingArea(object))}`,
    price: listingPrice(object, object_type),
  }
}

const estate: Reader = ({ community_id: id, community }, { yearBuilt }) => {
  if (!id || !community) return undefined
  const year = yearBuilt ? ` ${zelDw(community.jznd, '年建造')}` : ''
  return {
    name: 'saleXiaoquDetail',
    id,
    ...faceOf(community),
    facts: `售${community.sales_on_count ?? 0}套 租${community.rents_on_count ?? 0}套${year}`,
    price: unitPrice(community.dj),
  }
}

/** Returns the records that a post links to, in display order. */
export const linkedRecords = (post: MomentRecord, options: Options = {}) =>
  [floorPlan, project, listing, estate].flatMap((read) => read(post, options) ?? [])
