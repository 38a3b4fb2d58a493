import { refusal } from '../shared/distribution'

/** Refuses an application to join a channel. */
export default refusal('admin/distribution/member/application/check', { reasonKey: 'failed_reason', status: 2 })
