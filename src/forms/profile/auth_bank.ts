/*
 * Builds the certification form for a bank account, whose bank, holder and card number are parts
 * of one field.
 */
import { text, textbank } from '../shared/fields'
import { certification } from '../shared/profile'

export default certification(
  textbank('value', '银行卡信息', {
    required: true,
    dynamic_key: [
      text('bank_name', '开户行'),
      text('account_name', '账户名'),
      text('bank_card_no', '卡号', { content: 'card' }),
    ],
  }),
)
