import { refusal } from '../shared/distribution'

/** Refuses a client report. */
export default refusal('admin/distribution/client/check', { reasonKey: 'remark', status: 4 })
