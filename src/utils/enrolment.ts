/**
 * Prepares the cards and forms with which users enrol in an offer: a special deal of a new-home project, such as a
 * group buy or a discount.
 */
import type { Params } from '@/api'
import type { HouseRecord } from '@/api/records/house'
import type { GroupbuyRecord, OfferRecord, RedPacketRecord } from '@/api/records/offer'
import { isOn } from '@/api/switches'
import { isFull, isOver, isPaid } from './offer'

type Offer = Pick<GroupbuyRecord, keyof OfferRecord | 'protocol_open' | 'protocol_agree' | 'num_ks'> &
  Pick<RedPacketRecord, 'num_red' | 'num_enroll'>

/**
 * For each kind of offer, the title and the form of the enrolment popup. If the offer needs a deposit, the popup shows
 * the form in `paid` instead.
 */
const KINDS = {
  activity: { title: '楼盘活动', formName: 'view_activity', idKey: 'house_activity_id', paid: undefined },
  tour: { title: '立即报名', formName: 'view_group', idKey: 'condo_tour_id', paid: undefined },
  groupbuy: {
    title: '团购报名',
    formName: 'view_groupbuy',
    idKey: 'house_groupbuy_id',
    paid: { needsDeposit: isPaid, formName: 'view_groupbuy_pay', tip: '本次参团需要预付' },
  },
  redPacket: {
    title: '红包报名',
    formName: 'view_red',
    idKey: 'red_packet_id',
    paid: { needsDeposit: isPaid, formName: 'view_red_pay', tip: '本次领取红包需要支付' },
  },
  special: {
    title: '预约特价房',
    formName: 'view_special',
    idKey: 'house_special_id',
    paid: {
      needsDeposit: ({ deposit }: Offer) => Number(deposit) > 0,
      formName: 'view_special_pay',
      tip: '本次预约需要预付',
    },
  },
} as const

export type OfferKind = keyof typeof KINDS

type CountField = 'enroll_count' | 'num_enroll' | 'num_ks' | 'num_red'

/** For each kind of offer, the fields that contain the number of `taken` places and the number of `all` places. */
const PLACES: Partial<Record<OfferKind, { taken: CountField; all: CountField }>> = {
  tour: { taken: 'enroll_count', all: 'num_enroll' },
  groupbuy: { taken: 'enroll_count', all: 'num_ks' },
  // Unlike for a tour, `num_enroll` is the number of taken places.
  redPacket: { taken: 'num_enroll', all: 'num_red' },
}

/** Returns the reason why users can no longer enrol in an offer; undefined if they can. */
export function whyClosed(kind: OfferKind, offer: Offer, hasEnded = isOver(offer)) {
  const places = PLACES[kind]
  if (places && isFull(offer[places.taken], offer[places.all])) return '名额已满'
  return hasEnded ? '活动已结束' : undefined
}

/** Returns the props of `v-enrol-button`, with which users enrol in an offer. */
export function enrolmentOf(kindName: OfferKind, offer: Offer) {
  const kind = KINDS[kindName]
  const { id, title, deposit, protocol_open, protocol_agree } = offer
  const paid = kind.paid?.needsDeposit(offer) ? kind.paid : undefined
  const agreement = isOn(protocol_open) && ({ type: 'agreement', agreement_id: id, required: true } as const)
  return {
    title: kind.title,
    formName: (paid ?? kind).formName,
    defaultData: {
      ...(paid ? { good_id: id, point_money: deposit || 0 } : { [kind.idKey]: id }),
      title,
      ...(agreement && { agreement: isOn(protocol_agree) }),
    },
    defaultKey: agreement ? { agreement } : undefined,
    // A reservation belongs to a user, so reserving a special-price home needs a login even if it is free.
    isLogin: !!paid || kindName === 'special',
    tip: paid && { text: paid.tip, deposit },
  }
}

/** The props of `v-activity-card` that only depend on the kind of offer, such as the card's colour. */
const CARD_PROPS = {
  activity: { classNameStr: 'orange' },
  groupbuy: { classNameStr: 'yellow', url: 'housesGroupbuyDetail' },
  tour: { url: 'housesGroupDetail', formName: 'view_group_hidden', formTitle: '看房团报名' },
  redPacket: { classNameStr: 'red', url: 'housesRedpacketDetail', btnText: '立即领取' },
} as const

/**
 * Returns the props of `v-activity-card`, the card of an offer. `about` contains additional initial values for the
 * enrolment form.
 */
export function offerCard(kind: keyof typeof CARD_PROPS, cardData: OfferRecord, about: Params = {}) {
  const { title: formTitle, tip, defaultData, ...enrolment } = enrolmentOf(kind, cardData)
  // Let users try to enrol even in a full group buy, because a place may be free again.
  const canTryToEnrol = kind === 'groupbuy' && !isOver(cardData)
  return {
    cardData,
    closed: canTryToEnrol ? undefined : whyClosed(kind, cardData),
    formTitle,
    tip: tip && { ...tip, text: '本次需要支付' },
    ...enrolment,
    defaultData: { ...defaultData, ...about },
    ...CARD_PROPS[kind],
  }
}

const bookingCard = ({ id, title, appointments }: HouseRecord) =>
  ({
    cardData: { id, title: '预约看房', discount: '置业顾问1对1服务', count: appointments?.length },
    classNameStr: 'green',
    formTitle: '预约看房',
    formName: 'view_appointment',
    defaultData: { object_type: 'houses', object_id: id, title },
  }) as const

const paidFirst = (offers?: readonly OfferRecord[]) =>
  [...(offers ?? [])].sort((a, b) => Number(isPaid(b)) - Number(isPaid(a)))

/** Returns the props of the cards for the offers on a project's page. */
export function discountData(house: HouseRecord) {
  const { id: house_id, title } = house
  // Pass the project's title to each card, because the enrolment form would otherwise send the title of the offer.
  return [
    bookingCard(house),
    ...(house.houses_activities ?? []).map((offer) => offerCard('activity', offer, { title })),
    ...paidFirst(house.houses_groupbuys).map((offer) => offerCard('groupbuy', offer, { title })),
    ...(house.condo_tours ?? []).map((offer) => offerCard('tour', offer, { house_id, title })),
    ...paidFirst(house.red_packets).map((offer) => offerCard('redPacket', offer, { title })),
  ]
}
