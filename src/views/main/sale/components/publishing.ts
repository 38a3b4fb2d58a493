/** Common parts of the full and the short form to publish a listing. */
import type { ApiError } from '@/api'
import { router, showToast, usePage } from '@/runtime'
import type { useUsersStore } from '@/store'
import { markForReload } from '@/utils'

const NOTICE_TIME = 1000

/** Returns a handler for refused listings. If the listing must be paid for first, it opens the page to pay the fee. */
export function payWhenHeld(notice: string) {
  const page = usePage()
  return (reason: ApiError) => {
    const { object_id: id, object_type } = (reason.actionRequired ?? {}) as { object_id?: number; object_type?: string }
    if (!id) return
    reason.isReported = true
    // The listing is now a draft in the user's list, even if they do not pay.
    markForReload(page, 1, true)
    showToast(notice, { duration: NOTICE_TIME, mask: true })
    page.after(NOTICE_TIME, () => router.replace({ name: 'mainPublishResfee', query: { id, object_type } }))
  }
}

/** Returns the user's name and phone number as the contact of a listing. */
export const contactOf = ({ getUserinfoName, getUserinfoPhone }: ReturnType<typeof useUsersStore>) => ({
  xingming: getUserinfoName,
  phone: getUserinfoPhone,
})
