import { clientEntry } from '../shared/client'

/** The form to add a client to the client list. */
export default clientEntry('admin/client/intention/create', '关联id')
