/*
 * Lets a logged-in user change their own record, hand in certifications and apply for another
 * account type. Direct changes and applications share the rules of `itemRules` and read the body
 * through `readItems`, which validates before it returns values. A direct change is written onto
 * the user at once, whereas an application only keeps the values in the `attrs` of a pending row
 * in `upgrades`.
 */
import { chosenTitles, ownProfile } from '../../answers/profile'
import { communities } from '../../city/communities'
import { accountTitle, type AccountType, type User } from '../../city/users'
import {
  isAmount,
  isIn,
  keysIn,
  maxLength,
  mine,
  oneOf,
  optional,
  refuse,
  reply,
  required,
  validate,
  type Context,
  type Endpoints,
  type Rules,
} from '../../core'
import { CERTIFICATION_KINDS, certifications, REVIEW, upgrades, type Upgrade } from '../../office/certifications'
import { isFree } from '../shared/accounts'
import { isOptionOf } from '../shared/taking'

/** The rules for the profile fields that users can change. */
const itemRules = (context: Context, need: typeof required) => ({
  nickname: required('昵称', maxLength(20), isFree(context, 'nickname', context.me())),
  avatar: need('头像'),
  company: need('公司简称', maxLength(20)),
  address: need('公司地址'),
  dpgg: need('店铺公告', maxLength(200)),
  cynx: need('从业年限', isAmount),
  wechat_account: need('微信号'),
  card_qr_code: need('微信二维码'),
  image: need('工牌照片'),
  service_time: required('服务时间', isOptionOf('service_time')),
  agent_regions: required('服务区域'),
  main_community: required('熟悉小区', isIn(context, communities)),
})

type Item = keyof ReturnType<typeof itemRules>

/** Checks the posted fields, and returns them as they are stored. */
function readItems(context: Context, rules: Rules, items: string[]): Partial<User> {
  const { body } = context
  // Only the rules of the listed items run. A listed item without a rule, such as `remark`, is
  // copied as posted, or is undefined if the body lacks it.
  validate(body, Object.fromEntries(Object.entries(rules).filter(([item]) => items.includes(item))))
  const isList = (item: string) => item === 'agent_regions' || item === 'main_community'
  return Object.fromEntries(items.map((item) => [item, isList(item) ? keysIn(body[item]) : body[item]]))
}

/** The required fields of an application, by the requested account type. */
const UPGRADE_ITEMS = new Map<unknown, Item[]>([
  ['agent', ['nickname', 'avatar', 'agent_regions', 'main_community', 'dpgg', 'cynx']],
  ['agency', ['nickname', 'company', 'avatar', 'agent_regions', 'address', 'dpgg']],
  ['company', ['nickname', 'company', 'avatar', 'address', 'dpgg']],
  ['adviser', ['nickname', 'avatar', 'dpgg', 'image', 'agent_regions', 'service_time']],
])

/**
 * Serves both the first application and a repeated one. The result contains the pending status and
 * an empty `fail_msg`, so assigning it over a refused row also puts that row back into review.
 */
function readUpgrade(context: Context): Omit<Upgrade, 'id'> {
  const { body, me } = context
  if (me().account_type_key !== 'member') refuse('只有普通会员可以申请升级')
  validate(body, { account_type_key: required('升级类型', oneOf('agent', 'agency', 'company', 'adviser')) })
  // Passing `required` makes the fields wrapped in `need` compulsory here. An adviser, for
  // example, gets the six items of the map plus `remark`, so `attrs` has seven keys.
  const attrs = readItems(context, itemRules(context, required), [
    ...(UPGRADE_ITEMS.get(body.account_type_key) ?? []),
    'remark',
  ])
  return {
    user_id: me().id,
    account_type_key: body.account_type_key as AccountType,
    attrs,
    status: REVIEW.pending,
    fail_msg: '',
  }
}

const ownUpgrade = (context: Context) => {
  const { id } = context.me()
  return upgrades.all(context).find(({ user_id }) => user_id === id)
}

function ownCertifications(context: Context) {
  const { id } = context.me()
  return certifications.all(context).filter(({ user_id }) => user_id === id)
}

/** A user's profile, certifications and account type. */
export const profiles: Endpoints = {
  'POST user/update-profile'(context) {
    const rules = itemRules(context, optional)
    // The posted keys decide what changes. A field that stays required, such as the nickname, may
    // be left out, but must pass its rule if it is posted.
    const items = Object.keys(rules).filter((item) => item in context.body)
    if (!items.length) refuse('没有要修改的内容')
    const user = Object.assign(context.me(), readItems(context, rules, items))
    return reply({ message: '修改成功', data: ownProfile(user, context) })
  },

  'GET user/cert/configs': () => CERTIFICATION_KINDS,
  'POST user/cert/data'(context) {
    const { auths, email } = context.me()
    // Builds a row that isn't in `certifications`, hence the id 0. The array lets the caller
    // spread either this row or nothing.
    const granted = (auth_key: string, value = '') => [{ id: 0, auth_key, status: REVIEW.approved, value }]
    return [
      ...ownCertifications(context),
      ...(email ? granted('youxiangrenzheng', email) : []),
      ...(auths.chongzhirenzheng.is_renzheng ? granted('chongzhirenzheng') : []),
    ]
  },
  'POST user/cert/submit'(context) {
    const own = ownCertifications(context)
    validate(context.body, {
      auth_key: required('认证类型', oneOf(...CERTIFICATION_KINDS.map(({ key }) => key))),
      value: required('认证资料'),
    })
    const [auth_key, value] = [String(context.body.auth_key), String(context.body.value)]
    const earlier = own.find((row) => row.auth_key === auth_key)
    // A pending row blocks a new one, while a row with another status is removed and replaced
    // below. This keeps one row for each user and kind.
    if (earlier?.status === REVIEW.pending) refuse('认证正在审核中，请勿重复提交')
    if (earlier) certifications.remove(context, earlier)
    return certifications.insert(context, {
      user_id: context.me().id,
      auth_key,
      value,
      status: REVIEW.pending,
      fail_msg: '',
    })
  },

  'GET user/update/application'(context) {
    const row = ownUpgrade(context)
    if (!row) return reply({ data: null })
    return {
      ...row,
      account_type_title: accountTitle(row.account_type_key),
      attrs: { ...row.attrs, ...chosenTitles(row.attrs, context) },
    }
  },
  'POST user/update/apply'(context) {
    // Any status blocks a second application. A refused one has to go through `user/update/update`
    // instead.
    if (ownUpgrade(context)) refuse('您已提交过申请，请勿重复提交')
    return upgrades.insert(context, readUpgrade(context))
  },
  'POST user/update/update'(context) {
    // The fields are checked before the row is looked up. The lookup accepts only the user's own
    // refused row, so other applications can't be overwritten.
    const again = readUpgrade(context)
    return Object.assign(
      upgrades.get(context, context.body.id, (row) => mine(row, context) && row.status === REVIEW.refused),
      again,
    )
  },
}
