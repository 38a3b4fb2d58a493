import { api, type Id } from '@/api'

/** Counts a successful share of a topic. Ignores a failure, because the user has shared the page anyway. */
export function countShare(result: string, topicId: Id) {
  if (result === 'success') api.postTopicShare(topicId).catch(() => {})
}
