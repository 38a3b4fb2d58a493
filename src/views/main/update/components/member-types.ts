import type { Numeric } from '@/api'
import type { RolePair } from './rights'

/** The settings group "account". */
export interface AccountSettings {
  /** The names of the forms for the account types that are offered. */
  account_type?: string[]
  account_title?: string
  /** Rich text. */
  account_amount?: string
  account_image_mobile?: string
  account_btn_mobile?: string
  account_btn_mobile_fixed?: Numeric
}

type Upgrade = 'agent' | 'agency' | 'adviser' | 'company'
type UpgradeForm = `update_${Upgrade}`

export interface MemberType {
  key: Upgrade
  title: string
  formName: UpgradeForm
  roles: RolePair
}

const memberType = (key: Upgrade, title: string, low: number, high: number): MemberType => ({
  key,
  title,
  formName: `update_${key}`,
  roles: [
    { id: low, title: `普通${title}` },
    { id: high, title: `高级${title}` },
  ],
})

const AGENT = memberType('agent', '经纪人', 4, 5)
const ADVISER = memberType('adviser', '置业顾问', 8, 9)
const MEMBER_TYPES = [AGENT, memberType('agency', '经纪公司', 6, 6), ADVISER, memberType('company', '售楼公司', 7, 7)]

export const offeredTypes = ({ account_type }: AccountSettings) =>
  MEMBER_TYPES.filter(({ formName }) => account_type?.includes(formName))

/** Returns the type to show first: by default the site's first one. A link can select advisers, even if not offered. */
export const firstType = ({ account_type }: AccountSettings, asked?: string) =>
  asked === ADVISER.key ? ADVISER : (MEMBER_TYPES.find(({ formName }) => formName === account_type?.[0]) ?? AGENT)
