/**
 * The person to contact about a new-home project, and the cards that a chat shows for the project, its floor plans and
 * its homes.
 */
import type { Id } from '@/api'
import type { HouseRecord, HouseTypeRecord } from '@/api/records/house'
import type { PersonRecord } from '@/api/records/person'
import { returnAliasRouter } from '@/router/alias'
import type { RouteName } from '@/runtime'
import type { ChatPartner, FyData } from '@/store'
import type { ChatTarget, CallContext } from './contact'
import { joinRooms } from './listing'
import { housePlace, housePrice, inWords, planPrice } from './presenters'

const KINDS = {
  project: { tag: '新房', route: 'housesDetail', object_type: 'houses' },
  layout: { tag: '户型', route: 'housesDoorDetail', object_type: 'house_types' },
  room: { tag: '房号', route: 'housesRoomDetail', object_type: undefined },
  distribution: { tag: '分销', route: 'housesDistributionDetail', object_type: 'houses' },
  special: { tag: '特价房', route: 'housesSpecialDetail', object_type: 'houses' },
} satisfies Record<string, { tag: string; route: RouteName; object_type?: string }>

/** Returns the card that a chat shows for a project or a part of it. `kind` decides the card's tag and its target. */
export function houseChatCard(
  kind: keyof typeof KINDS,
  id: Id,
  face: Omit<FyData, 'tag' | 'path' | 'object_type'>,
): FyData {
  const { route, ...named } = KINDS[kind]
  return { ...named, ...face, path: `${returnAliasRouter(route)}?id=${id}` }
}

export const projectCard = (house: HouseRecord) =>
  houseChatCard('project', house.id, {
    object_id: house.id,
    title: house.title,
    thumb: house.thumb,
    desc: housePlace(house),
    price: inWords(housePrice(house)),
  })

/** Returns the card for a floor plan. Pass `house` if the plan's record does not contain the project. */
export const layoutCard = (plan: HouseTypeRecord, house?: Partial<Pick<HouseRecord, 'id' | 'title'>>) =>
  houseChatCard('layout', plan.id, {
    object_id: plan.house_id || house?.id,
    title: `${plan.title}-${joinRooms(plan, 'shi', 'ting', 'wei')}`,
    thumb: plan.thumb,
    desc: plan.house?.title || house?.title || '',
    price: inWords(planPrice(plan)),
  })

export const advisersPage = (id: Id | undefined) => ({ name: 'housesAdvisers', query: { id } }) as const

interface ChatOptions {
  fyData?: FyData
  sharer?: ChatPartner
  /** The project's sales advisers; by default those in the project's record. */
  advisers?: readonly PersonRecord[]
}

/**
 * Returns the target of a project's chat button. If the project has advisers, the button opens the page that lists
 * them (`toPagesPush`), and not a chat.
 */
export function houseChatTarget(house: HouseRecord | undefined, options: ChatOptions = {}): ChatTarget {
  const { fyData, sharer, advisers = house?.advisers } = options
  const chat = { ...(sharer ?? house?.user), fyData }
  return advisers?.length ? { ...chat, toPagesPush: advisersPage(house?.id) } : chat
}

export const houseCallContext = (house: HouseRecord | undefined): CallContext => ({
  object_type: 'houses',
  object_id: house?.id,
  user_id: house?.user_id,
  config_middle_phone: house?.config_middle_phone,
})
