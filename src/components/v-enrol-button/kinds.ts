/** The kinds of offer that a project makes, and how one enrols in each. */
import type { Numeric } from '@/api'
import type { GroupbuyRecord, OfferRecord } from '@/api/records/offer'
import type { FormProps } from '@/components/v-form/context'
import { isOn } from '@/utils'
import { isPaid } from '@/utils/offer'

type FormName = NonNullable<FormProps['formName']>
type Offer = Pick<GroupbuyRecord, keyof OfferRecord | 'protocol_open' | 'protocol_agree'>

interface Kind {
  /** The popup's title. */
  title: string
  formName: FormName
  /** The field of the free form that takes the offer's id. */
  idKey: string
  /** Where a deposit can be due: when it is, the form that orders it, and the words before the amount. */
  paid?: { when: (offer: Offer) => boolean; formName: FormName; tip: string }
  /** A visitor logs in first even where it is free. */
  login?: boolean
}

const KINDS = {
  activity: { title: '楼盘活动', formName: 'view_activity', idKey: 'house_activity_id' },
  tour: { title: '立即报名', formName: 'view_group', idKey: 'condo_tour_id' },
  groupbuy: {
    title: '团购报名',
    formName: 'view_groupbuy',
    idKey: 'house_groupbuy_id',
    paid: { when: isPaid, formName: 'view_groupbuy_pay', tip: '本次参团需要预付' },
  },
  redPacket: {
    title: '红包报名',
    formName: 'view_red',
    idKey: 'red_packet_id',
    paid: { when: isPaid, formName: 'view_red_pay', tip: '本次领取红包需要支付' },
  },
  special: {
    title: '预约特价房',
    formName: 'view_special',
    idKey: 'house_special_id',
    paid: { when: ({ deposit }) => Number(deposit) > 0, formName: 'view_special_pay', tip: '本次预约需要预付' },
    login: true,
  },
} satisfies Record<string, Kind>

export type OfferKind = keyof typeof KINDS

export interface Enrolment extends Pick<FormProps, 'formName' | 'defaultData' | 'defaultKey'> {
  title: string
  /** A visitor must log in first. */
  isLogin?: boolean
  /** Stands above the form. */
  tip?: { text: string; deposit?: Numeric }
}

export function enrolmentOf(kindName: OfferKind, offer: Offer): Enrolment {
  const kind: Kind = KINDS[kindName]
  const { id, title, deposit, protocol_open, protocol_agree } = offer
  const paid = kind.paid?.when(offer) ? kind.paid : undefined
  const hasAgreement = isOn(protocol_open)
  return {
    title: kind.title,
    formName: (paid ?? kind).formName,
    defaultData: {
      ...(paid ? { good_id: id, point_money: deposit || 0 } : { [kind.idKey]: id }),
      title,
      ...(hasAgreement && { agreement: isOn(protocol_agree) }),
    },
    defaultKey: hasAgreement ? { agreement: { type: 'agreement', agreement_id: id, required: true } } : undefined,
    isLogin: kind.login || !!paid,
    tip: paid && { text: paid.tip, deposit },
  }
}
