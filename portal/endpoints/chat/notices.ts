/*
 * Lists the user's notices, counts the unread ones by type and marks single ones as read.
 */
import { list, mine, reply, type Endpoints } from '../../core'
import { notices } from '../../office/notices'
import { optionsOf } from '../../settings/categories'

export const messageCentre: Endpoints = {
  'GET message/self': list(notices, { where: mine, by: ['type'] }),

  'GET message/num'(context) {
    const unread = notices.all(context).filter((notice) => mine(notice, context) && !notice.is_read)
    const countOf = (type: string) => ({ type, unread: unread.filter((notice) => notice.type === type).length })
    // The total comes from all unread notices, so it includes any whose type is not among the
    // options.
    return [...optionsOf('message_types').map(({ key }) => countOf(key)), { type: 'all', unread: unread.length }]
  },

  'POST message/mark-read'(context) {
    // The condition restricts the lookup to the user's own notices, whatever id is sent.
    notices.get(context, context.body.id, (notice) => mine(notice, context)).is_read = 1
    return reply({ message: '修改成功' })
  },
}
