import { api, type Id } from '@/api'

/** For a share sheet's result. The share has happened by then, so nobody hears of a failure. */
export function countShare(result: string, topicId: Id) {
  if (result === 'success') api.postTopicShare(topicId).catch(() => {})
}
