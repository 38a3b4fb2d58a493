import { choices, hidden, point, text } from './fields'
import { type CodeSwitch, leadPhone } from './phone'

/** Returns the fields for the name, the phone number and the SMS code of a user who enrols in an offer. */
export const enrolee = (codeSwitch?: CodeSwitch) => [text('name', '姓名', { required: true }), ...leadPhone(codeSwitch)]

export const idCard = text('code', '身份证', { required: true, rules: ['isIdcard'] })

export const fromTopic = hidden('topic_id', '专题id')

/**
 * The consent to the agreement of a group buy. If the group buy has one, the page changes this hidden field to a
 * checkbox.
 */
export const groupbuyTerms = hidden('agreement', '团购协议', {
  agreement_id: 0,
  options: choices(['groupbuy', '团购协议']),
})

/** Returns the fields for an order of one item. They do not contain the price, because the server determines it. */
export const orderOf = (
  goodType: string,
  { idLabel, typeLabel = '订单参数' }: { idLabel: string; typeLabel?: string },
) => [
  point('user_point', '积分抵扣', { value: 0 }),
  hidden('good_id', idLabel, { required: true }),
  hidden('good_type', typeLabel, { required: true, value: goodType }),
  hidden('good_num', '订单参数', { required: true, value: 1 }),
]
