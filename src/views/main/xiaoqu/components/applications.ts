import type { CommunityApplyRecord } from '@/api/records/broker'
import { router, type QueryInput } from '@/runtime'
import { openToEdit } from '@/utils/edited-record'

interface Kind {
  title: string
  /** The page with the form. */
  path: string
  query?: QueryInput
}

export const kinds: Record<CommunityApplyRecord['object_type'], Kind> = {
  communities: { title: '小区', path: '/main/xiaoqu/show', query: { formName: 'view_xiaoqu' } },
  photos: { title: '图库', path: '/main/xiaoqu/photosshow' },
  house_types: { title: '户型', path: '/main/xiaoqu/show', query: { formName: 'view_xiaoqu_community_door' } },
}

/** Opens the form for a type of application: empty, or with the application that `read` loads. */
export const openForm = ({ path, query }: Kind, read?: () => Promise<CommunityApplyRecord | undefined>) =>
  read ? openToEdit(read, { path, query }) : router.push({ path, query })

export const stateText = (isAdded: unknown) => (isAdded ? '已添加' : '待添加')

export const refusal = (reason: string) => ({ title: '提示', content: `确定失败，原因：${reason}` })
