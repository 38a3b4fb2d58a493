import { choices, hidden, point, text } from './fields'
import { type CodeSwitch, leadPhone } from './phone'

/** Name, phone and texted code of whoever enrols. */
export const enrolee = (codeSwitch?: CodeSwitch) => [text('name', '姓名', { required: true }), ...leadPhone(codeSwitch)]

export const idCard = text('code', '身份证', { required: true, rules: ['isIdcard'] })

export const fromTopic = hidden('topic_id', '专题id')

/** Hidden until the opening page turns it into a tick box, for a group buy that has an agreement. */
export const groupbuyTerms = hidden('agreement', '团购协议', {
  agreement_id: 0,
  options: choices(['groupbuy', '团购协议']),
})

/** An order of one unit. No amount is sent: the server prices it. */
export const orderOf = (
  goodType: string,
  { idLabel, typeLabel = '订单参数' }: { idLabel: string; typeLabel?: string },
) => [
  point('user_point', '积分抵扣', { value: 0 }),
  hidden('good_id', idLabel, { required: true }),
  hidden('good_type', typeLabel, { required: true, value: goodType }),
  hidden('good_num', '订单参数', { required: true, value: 1 }),
]
