import { clientEntry } from '../shared/client'

/** The form to edit a client in the client list. */
export default clientEntry('admin/client/create', '楼盘id')
