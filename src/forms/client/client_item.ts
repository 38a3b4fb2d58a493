import { clientEntry } from '../shared/client'

/** Edits a client of the book. */
export default clientEntry('admin/client/create', '楼盘id')
