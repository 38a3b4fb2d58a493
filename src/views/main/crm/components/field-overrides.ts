import type { FieldOverrides } from '@/components/v-form/core/build'
import { choices } from '@/forms/shared/fields'

/** What each kind of account can offer a client. */
const offers: Record<string, FieldOverrides | undefined> = {
  adviser: {
    object_type: { options: choices(['houses', '楼盘']) },
    object_id: { label: '意向楼盘', value_key: 'id' },
  },
  agent: {
    object_type: { options: choices(['sales', '二手房'], ['rents', '出租']) },
    object_id: { label: '意向房源', value_key: 'id' },
  },
}

/** Fits the client form to an account, and locks what the site does not let it change. */
export function fieldOverrides(accountType: string, locked: { phone?: boolean; home?: boolean }): FieldOverrides {
  const offer = offers[accountType]
  const homeLock = locked.home && { disabled: true, tips: '客户意向房源不可更改' }
  return {
    client_phone: locked.phone ? { disabled: true, tips: '客户电话不可更改' } : {},
    object_type: { ...offer?.object_type, ...homeLock },
    object_id: { ...offer?.object_id, ...homeLock },
  }
}
