import { refusal } from '../shared/distribution'

/**
 * The form to reject an application to become a channel merchant, or a member of one. Channel merchants are firms that
 * sell a project's homes for a commission.
 */
export default refusal('admin/distribution/member/application/check', { reasonKey: 'failed_reason', status: 2 })
