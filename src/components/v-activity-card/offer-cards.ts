/** A project's offers, as the props of their cards. */
import type { Id, Params } from '@/api'
import type { HouseRecord } from '@/api/records/house'
import type { OfferRecord, RedPacketRecord } from '@/api/records/offer'
import { enrolmentOf, type OfferKind } from '@/components/v-enrol-button/kinds'
import type { FormProps } from '@/components/v-form/context'
import type { RouteName } from '@/runtime'

/** Any offer, or a card that the page makes up, with its own `count` of people. */
export type ActivityCardData = Omit<RedPacketRecord, 'id'> & { id?: Id; count?: number }

export interface ActivityCard extends Pick<FormProps, 'formName' | 'defaultData' | 'defaultKey'> {
  cardData: ActivityCardData
  classNameStr?: '' | 'red' | 'green' | 'yellow' | 'orange'
  formTitle?: string
  btnText?: string
  /** The page that the title opens. */
  url?: RouteName | ''
}

/** What a card has of its own, over what its kind gives. */
const LOOKS = {
  activity: { classNameStr: 'orange' },
  groupbuy: { classNameStr: 'yellow', url: 'housesGroupbuyDetail' },
  tour: { url: 'housesGroupDetail', formName: 'view_group_hidden', formTitle: '看房团报名' },
  redPacket: { classNameStr: 'red', url: 'housesRedpacketDetail', btnText: '立即领取' },
} satisfies Partial<Record<OfferKind, Partial<ActivityCard>>>

/** `about` goes into the form's default data. */
export function offerCard(kind: keyof typeof LOOKS, offer: OfferRecord, about: Params = {}): ActivityCard {
  const { title, formName, defaultData, defaultKey } = enrolmentOf(kind, offer)
  return {
    cardData: offer,
    formTitle: title,
    formName,
    defaultData: { ...defaultData, ...about },
    defaultKey,
    ...LOOKS[kind],
  }
}

export const bookingCard = ({ id, title, appointments }: HouseRecord): ActivityCard => ({
  cardData: { title: '预约看房', discount: '置业顾问1对1服务', count: appointments?.length },
  classNameStr: 'green',
  formTitle: '预约看房',
  formName: 'view_appointment',
  defaultData: { object_type: 'houses', object_id: id, title },
})

export function discountData(house: HouseRecord): ActivityCard[] {
  const { id: house_id, title } = house
  return [
    bookingCard(house),
    ...(house.houses_activities ?? []).map((offer) => offerCard('activity', offer, { title })),
    ...(house.houses_groupbuys ?? []).map((offer) => offerCard('groupbuy', offer, { title })),
    ...(house.condo_tours ?? []).map((offer) => offerCard('tour', offer, { house_id, title })),
    ...(house.red_packets ?? []).map((offer) => offerCard('redPacket', offer, { title })),
  ]
}
