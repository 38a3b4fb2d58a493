/** What the full and the quick publishing form have in common. */
import type { Id } from '@/api'
import type { ListingType } from '@/api/records/listing'
import type { FormRefusal } from '@/components/v-form/submission'
import type { Query } from '@/runtime'
import { useUsersStore } from '@/store'

/** A listing beyond the quota, which the portal holds back until its fee is paid. */
export interface HeldListing {
  object_id: Id
  object_type: ListingType
}

export const isHeld = (reason: FormRefusal): reason is FormRefusal & HeldListing =>
  typeof reason === 'object' && Boolean(reason?.object_id)

/** A form's first values: whatever the opener passed, and the user as the contact. */
export function prefilled(query: Query) {
  const users = useUsersStore()
  return { ...query, xingming: users.getUserinfoName, phone: users.getUserinfoPhone }
}
