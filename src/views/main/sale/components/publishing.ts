/** What the full and the quick publishing form have in common. */
import { showFailure, type Id } from '@/api'
import type { ListingType } from '@/api/records/listing'
import { reasonOf } from '@/api/request'
import type { FormRefusal } from '@/components/v-form/submission'
import type { useUsersStore } from '@/store'

/** A listing beyond the quota, which the portal holds back until its fee is paid. */
export interface HeldListing {
  object_id: Id
  object_type: ListingType
}

/** Hands a held listing on. Of any other refusal that comes as data the form has said nothing, so it is told here. */
export function whenHeld(reason: FormRefusal, pay: (listing: HeldListing) => unknown) {
  if (typeof reason === 'string') return
  if (reason?.object_id) return pay(reason as FormRefusal & HeldListing)
  showFailure(reason?.message || reasonOf({ data: reason }), '提交失败，原因: ')
}

/** The user, as a listing's contact. */
export const contactOf = ({ getUserinfoName, getUserinfoPhone }: ReturnType<typeof useUsersStore>) => ({
  xingming: getUserinfoName,
  phone: getUserinfoPhone,
})
