import type { OwnTopRecord } from '@/api/records/broker'
import type { RouteName } from '@/runtime'
import { hasPassed, isOn, type RecordCard } from '@/utils'

/** A community or a project in which the user can stand on top, with how long they do. */
export function ownTop<Row extends OwnTopRecord>(
  /** The public page of the place. */
  opens: RouteName,
  /** What the top is bought as. */
  objectType: string,
  /** The user is not shown there at all. */
  isUnlisted: (row: Row) => boolean = () => false,
): RecordCard<Row> {
  /** The state in which there is nothing to buy, if it is in one. */
  const settled = (row: Row) => (isUnlisted(row) ? '已隐藏' : isOn(row.is_forever_top) ? '已永久置顶' : '')
  return {
    title: ({ title }) => title,
    lines: (row) => [
      {
        text: `本人置顶：${settled(row) || row.date_top || '未置顶'}`,
        highlight: !settled(row) && hasPassed(row.date_top),
      },
    ],
    link: ({ id }) => ({ name: opens, query: { id } }),
    actions: [
      {
        title: '付费置顶',
        main: true,
        when: (row) => !settled(row),
        link: ({ id }) => id && { name: 'mainTopPay', query: { id, object_type: objectType } },
      },
    ],
  }
}
