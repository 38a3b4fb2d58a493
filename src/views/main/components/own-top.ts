import type { OwnTopRecord } from '@/api/records/broker'
import type { RouteName } from '@/runtime'
import { hasPassed, isOn, type RecordCard } from '@/utils'

/** Returns the card of a community or a project, with the user's own top placement in it. */
export function ownTop<Row extends OwnTopRecord>(
  /** The public page of the community or project. */
  opens: RouteName,
  /** The `object_type` of the order for a top placement. */
  objectType: string,
  /** Whether the user is hidden there. */
  isUnlisted: (row: Row) => boolean = () => false,
): RecordCard<Row> {
  /** Returns the state if there is nothing to buy, otherwise an empty string. */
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
