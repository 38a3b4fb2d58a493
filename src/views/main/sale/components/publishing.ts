/** What the full and the quick publishing form have in common. */
import { type ApiError, type Id, type Row, showFailure } from '@/api'
import type { ListingType } from '@/api/records/listing'
import type { useUsersStore } from '@/store'

/** A listing beyond the quota, which the portal holds back until its fee is paid. */
export interface HeldListing {
  object_id: Id
  object_type: ListingType
}

/** Hands a held listing on. Any other refusal that the form has left to its page is told here. */
export function whenHeld(reason: ApiError, pay: (listing: HeldListing) => unknown) {
  if (reason.wayOut?.object_id) return pay(reason.wayOut as Row & HeldListing)
  if (reason.wayOut) showFailure(reason, '提交失败，原因: ')
}

/** The user, as a listing's contact. */
export const contactOf = ({ getUserinfoName, getUserinfoPhone }: ReturnType<typeof useUsersStore>) => ({
  xingming: getUserinfoName,
  phone: getUserinfoPhone,
})
