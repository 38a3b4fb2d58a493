import { clientEntry } from '../shared/client'

/** Adds a client to the book. */
export default clientEntry('admin/client/intention/create', { label: '关联id', tips: '关联对象id' })
