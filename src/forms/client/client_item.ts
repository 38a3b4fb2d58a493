import { clientEntry } from '../shared/client'

/** Edits a client of the book. */
export default clientEntry('admin/client/create', { label: '楼盘id', tips: '关联楼盘id' })
