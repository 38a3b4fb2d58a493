import type { FormOption } from '@/api/records/form'
import type { FieldOverrides } from '@/components/v-form/core/build'
import { choices } from '@/forms/shared/fields'

/** The types of homes that each account type can offer to clients. */
const offers: Record<string, { label: string; options: FormOption[] } | undefined> = {
  adviser: { label: '意向楼盘', options: choices(['houses', '楼盘']) },
  agent: { label: '意向房源', options: choices(['sales', '二手房'], ['rents', '出租']) },
}

/**
 * Adapts the client form to an account type, and disables `locked` fields. "店铺" is only an option for clients that
 * already have it.
 */
export function fieldOverrides(account = '', kind: unknown, locked: { phone: boolean; home: boolean }): FieldOverrides {
  const offer = offers[account]
  const shop = kind === 'users' ? choices(['users', '店铺']) : []
  const homeLock = locked.home && { disabled: true, tips: '客户意向房源不可更改' }
  return {
    client_phone: locked.phone ? { disabled: true, tips: '客户电话不可更改' } : {},
    object_type: { ...(offer && { options: [...offer.options, ...shop] }), ...homeLock },
    object_id: { ...(offer && { label: offer.label, value_key: 'id' }), ...homeLock },
  }
}
