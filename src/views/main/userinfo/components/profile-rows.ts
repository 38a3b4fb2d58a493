/*
 * Turns a user record into an ordered list of rows, where the array's order is the final one and
 * rows for certain account types are spread in between the common ones. Ordinary fields lead to
 * one shared page that gets its form's name in the query, while e-mail and phone have their own
 * pages.
 */
import type { AccountTypeKey, Userinfo } from '@/api/records/user'
import type { Location } from '@/runtime'
import { tagTransition } from '@/utils'

interface ProfileRow {
  title: string
  value?: string
  /** Shown if there is no value. */
  placeholder?: string
  url?: Location
}

export const fieldEditor = (field: string): Location => ({
  name: 'mainUserinfoShow',
  query: { formName: `member_${field}` },
})

/** Returns the profile's fields for the user's account type. */
export function profileRows(user: Userinfo): ProfileRow[] {
  const { email, phone, cynx } = user
  // Other account types get an empty list, so spreading it adds nothing. The rows are still built
  // for every user, because arguments are evaluated before the check.
  const only = (types: AccountTypeKey[], ...rows: ProfileRow[]) => (types.includes(user.account_type_key) ? rows : [])
  const field = (title: string, name: string, value?: string, placeholder = '立即设置') => ({
    title,
    value,
    placeholder,
    url: fieldEditor(name),
  })

  // Empty values let the placeholder show, so `cynx` of "0" becomes an empty text, while "5"
  // becomes "5年". The phone's middle digits are masked: 13812345678 becomes 138****5678.
  return [
    { title: '角色', value: user.role_title },
    user.account_type_key === 'agency'
      ? field('公司名称', 'nickname', user.nickname, '设置公司名')
      : field('昵称', 'nickname', user.nickname, '设置昵称'),
    ...only(['agency'], field('公司简称', 'company', user.company, '设置简称')),
    ...only(
      ['agent', 'adviser'],
      field('服务地区', 'region', tagTransition(user.agent_regions_title), '设置地区'),
      field('店铺公告', 'dpgg', user.dpgg),
    ),
    ...only(
      ['agent'],
      field('熟悉小区', 'community', tagTransition(user.main_community_title)),
      field('从业年限', 'cynx', cynx && cynx !== '0' ? `${cynx}年` : ''),
    ),
    ...only(['adviser'], field('服务时间', 'service_time', user.service_time_title)),
    ...only(
      ['agent', 'adviser'],
      field('微信号', 'wechat_account', user.wechat_account),
      field('微信二维码', 'card_qr_code', user.card_qr_code && '修改'),
    ),
    {
      title: '邮箱地址',
      value: email,
      placeholder: '绑定邮箱',
      url: {
        name: 'mainUserinfoEmail',
        query: { formName: email ? 'account_unbind' : undefined },
      },
    },
    {
      title: '手机号码',
      value: String(phone ?? '').replace(/(\d{3})\d{4}(\d{4})/, '$1****$2'),
      placeholder: '绑定手机',
      url: { name: 'mainUserinfoPhone' },
    },
  ]
}
