import { refusal } from '../shared/distribution'

/** The form to reject a client whom a broker wants to register with a project. */
export default refusal('admin/distribution/client/check', { reasonKey: 'remark', status: 4 })
