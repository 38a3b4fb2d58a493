/** Certifications, and applications for another account type. */
import { picture } from '../city/sketching'
import { accounts, type AccountType, type User } from '../city/users'
import { table } from '../core'

/** The results of a review by the site's staff. */
export const REVIEW = { pending: 0, approved: 1, refused: 2 }

/**
 * What both kinds of request share. `status` holds a value of `REVIEW`, and `fail_msg` the reason
 * for a refusal; it is empty in the other rows here.
 */
interface Reviewed {
  id: number
  user_id: number
  status: number
  fail_msg: string
}

/**
 * `auth_key` is a `key` from `CERTIFICATION_KINDS`. `value` is JSON text, not an object, so it
 * must be parsed before its fields can be read.
 */
interface Certification extends Reviewed {
  auth_key: string
  value: string
}

/**
 * `account_type_key` is the type applied for, and `attrs` holds the profile proposed for it, along
 * with a remark and an image for the application.
 */
export interface Upgrade extends Reviewed {
  account_type_key: AccountType
  attrs: Partial<User> & { remark?: string; image?: string }
}

/**
 * An empty `form` marks a kind that has no form to fill in.
 */
export const CERTIFICATION_KINDS = [
  { key: 'shenfenzhengrenzheng', title: '身份证认证', form: 'auth_idcard' },
  { key: 'yingyezhizhaorenzheng', title: '营业执照认证', form: 'auth_license' },
  { key: 'yinhangkarenzheng', title: '银行卡认证', form: 'auth_bank' },
  { key: 'youxiangrenzheng', title: '邮箱认证', form: 'auth_email' },
  { key: 'chongzhirenzheng', title: '充值认证', form: '' },
]

/**
 * Takes an account as it stands in `accounts` and renames its `id`, because the row's own `id` is
 * a different number.
 */
const bankCard = (
  id: number,
  { id: user_id, name }: { id: number; name: string },
  status: number,
  fail_msg = '',
): Certification => ({
  id,
  user_id,
  status,
  fail_msg,
  auth_key: 'yinhangkarenzheng',
  value: JSON.stringify({ bank_name: '澜江银行滨江支行', account_name: name, bank_card_no: '6200000000000001' }),
})

/**
 * Has one row for each value of `REVIEW`, so every result can be shown.
 */
export const certifications = table<Certification>('UserCert', () => [
  bankCard(1, accounts.agent, REVIEW.approved),
  bankCard(2, accounts.member, REVIEW.refused, '卡号与开户行不符'),
  bankCard(3, accounts.adviser, REVIEW.pending),
])

/**
 * The avatar is drawn from the user's id plus one, so user 12 proposes face 13 and not the one
 * with their own number.
 */
const asBroker = (id: number, user: { id: number; name: string }, status: number, fail_msg = ''): Upgrade => ({
  id,
  user_id: user.id,
  status,
  fail_msg,
  account_type_key: 'agent',
  attrs: {
    nickname: user.name,
    avatar: picture('face', user.id + 1),
    agent_regions: ['1'],
    main_community: ['1', '2'],
    dpgg: '熟悉滨江一带的二手房。',
    cynx: 3,
    remark: '',
  },
})

/**
 * The two accounts differ in the state of their application; only the refused one carries a
 * reason.
 */
export const upgrades = table<Upgrade>('UserUpdateApplication', () => [
  asBroker(1, accounts.memberUpgradePending, REVIEW.pending),
  asBroker(2, accounts.memberUpgradeRefused, REVIEW.refused, '头像不是本人照片，请重新上传'),
])
