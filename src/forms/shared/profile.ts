import type { FormFieldRecord } from '@/api/records/form'
import type { FormFileRecord } from '../types'
import { picksId } from './common'
import { type FieldProps, autocomplete, checkbox, hidden, image, radio, textarea } from './fields'

/** Returns the form to edit one item of the user's profile. */
export const profileItem = (...data: FormFieldRecord[]): FormFileRecord => ({
  url: 'user/update-profile',
  submit_text: '立即修改',
  data,
})

/**
 * Returns the form to apply for a certification, for example with an identity card. `proof` is the field for the
 * evidence. The page passes the type of the certification as `auth_key`.
 */
export const certification = (proof: FormFieldRecord): FormFileRecord => ({
  url: 'user/cert/submit',
  data: [hidden('auth_key', '认证标识', { required: true }), proof],
})

/** Returns the form to apply for another account type. `profile` has the fields for the public profile. */
export const upgradeTo = (accountType: string, profile: FormFileRecord): FormFileRecord => ({
  url: 'user/update/apply',
  update_url: 'user/update/update',
  reapplies: true,
  inherit: [profile],
  data: [
    textarea('remark', '附加说明', { sort: 10, value: undefined }),
    hidden('account_type_key', '升级类型', { sort: 10, value: accountType }),
  ],
})

export const portrait = (label: string, props?: FieldProps) =>
  image('avatar', label, {
    required: true,
    crop_width: 300,
    crop_height: 300,
    tips: '会员头像以正方形形式传递，为了保证显示效果，至少保证300*300的大小',
    ...props,
  })

/** Returns the field for the districts that the user serves. The site setting `limitSetting` limits their number. */
export const servedRegions = (limitSetting?: string) =>
  checkbox('agent_regions', '服务区域', {
    required: true,
    set_data_cate: 'area',
    multiple: true,
    set_data_system: limitSetting,
  })

export const serviceTime = radio('service_time', '服务时间', { required: true, set_data: 'service_time' })

export const knownCommunities = (props: FieldProps) =>
  autocomplete('main_community_title', '熟悉小区', {
    ...picksId('search/community', 'main_community'),
    multiple: true,
    ...props,
  })

export const knownCommunityIds = hidden('main_community', '熟悉小区id', { required: true })
