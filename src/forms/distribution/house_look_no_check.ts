import { refusal } from '../shared/distribution'

/** Refuses the record of a viewing. */
export default refusal('admin/distribution/client/look-check', { reasonKey: 'remark', status: 4 })
