/*
 * Builds the form to change one's familiar communities, with a `limit` of 5.
 */
import { knownCommunities, knownCommunityIds, profileItem } from '../shared/profile'

export default profileItem(
  knownCommunities({ limit: 5, tips: '1.输入小区名称进行搜索,关联熟悉小区，方便用户能更加准确找到您' }),
  knownCommunityIds,
)
