/** What the full and the quick publishing form have in common. */
import { type ApiError, showFailure } from '@/api'
import { router, showToast, usePage } from '@/runtime'
import type { useUsersStore } from '@/store'
import { markForReload } from '@/utils'

const NOTICE_TIME = 1000

/**
 * What follows a refusal. A listing that the portal holds back until it is paid for gives way to the page of its fee; any
 * other refusal that the form has left to its page is told here.
 */
export function payWhenHeld(notice: string) {
  const page = usePage()
  return (reason: ApiError) => {
    if (!reason.actionRequired) return
    const { object_id: id, object_type } = reason.actionRequired as { object_id?: number; object_type?: string }
    if (!id) return showFailure(reason, '提交失败，原因: ')
    // Paid for or not, the listing is among the user's drafts now.
    markForReload(page, 1, true)
    showToast(notice, { duration: NOTICE_TIME, mask: true })
    page.after(NOTICE_TIME, () => router.replace({ name: 'mainPublishResfee', query: { id, object_type } }))
  }
}

/** The user, as a listing's contact. */
export const contactOf = ({ getUserinfoName, getUserinfoPhone }: ReturnType<typeof useUsersStore>) => ({
  xingming: getUserinfoName,
  phone: getUserinfoPhone,
})
