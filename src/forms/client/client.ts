import { clientEntry } from '../shared/client'

/** Adds a client to the book. */
export default clientEntry('admin/client/intention/create', '关联id')
