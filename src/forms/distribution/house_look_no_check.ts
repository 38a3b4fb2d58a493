import { refusal } from '../shared/distribution'

/** The form to reject a broker's record of a viewing with a registered client. */
export default refusal('admin/distribution/client/look-check', { reasonKey: 'remark', status: 4 })
