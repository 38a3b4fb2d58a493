/** Common parts of the pages on which companies and advisers manage the placement of advisers in projects. */
import type { Id } from '@/api'
import type { PlacementRecord } from '@/api/records/team'
import type { ListTab } from '@/mixin'
import { askAndPost, type Action } from '@/utils'

export const companyTabs: ListTab[] = [
  { title: '置业顾问', route: 'mainAdvisersList' },
  { title: '申请入驻', route: 'mainAdvisersApply' },
]

export const adviserTabs: ListTab[] = [
  { title: '已入驻楼盘', route: 'mainAdviserHousein' },
  { title: '申请入驻列表', route: 'mainAdviserHouse' },
]

export const isPending = ({ status }: PlacementRecord) => String(status) === '0'

/** Asks for confirmation, sends the request, and shows a toast with the outcome. */
export const settle = (ask: Parameters<typeof askAndPost>[0]['ask'], deed: string, post: () => Promise<unknown>) =>
  askAndPost({
    ask,
    post,
    done: `${deed}成功`,
    failed: `${deed}失败`,
    toast: { icon: 'none', duration: 2000 },
  })

export const accepting = (post: (id: Id) => Promise<unknown>): Action<PlacementRecord> => ({
  title: '接受',
  icon: 'iconjieshouweituo',
  main: true,
  when: isPending,
  run: ({ id }) => settle('确定接受入驻吗？', '入驻', () => post(id)),
})
