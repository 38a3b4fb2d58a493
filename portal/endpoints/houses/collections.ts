/*
 * Serves a hand-picked collection of projects, and pages through its projects with the shared
 * `projectPaging`.
 */
import { houses } from '../../city/houses'
import { get, paged, table, type Endpoints } from '../../core'
import { projectPaging } from './projects'

const collections = table('BuildCollect', () => [
  {
    id: 1,
    title: '本月楼盘优选',
    thumb: `/pictures/banner/31.svg?${new URLSearchParams({ title: '本月楼盘优选', note: '编辑实地走访 逐个比过' })}`,
    house_ids: [1, 2, 4, 6, 12, 13, 14, 15, 17, 18, 19, 20],
  },
])

/** Projects that the editors have picked. */
export const houseCollections: Endpoints = {
  'GET build-collect/get': get(collections),

  'GET build-collect/build-list'(context) {
    // The `id` names the collection and is taken out, so that paging can't mistake it for a filter
    // on the projects.
    const { id, ...query } = context.query
    const picked = collections.get(context, id).house_ids.map((each) => houses.get(context, each))
    return paged({ ...context, query }, picked, projectPaging)
  },
}
