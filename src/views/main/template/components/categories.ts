import { api, getSetting } from '@/api'
import type { CategoryRecord } from '@/api/records/site'

/** Loads the categories of templates, with the numbers of templates that the user has and may have. */
export async function templateCategories() {
  const [{ data }, { data: quotas }] = await Promise.all([
    getSetting<{ template_types?: CategoryRecord }>({ key: 'template_types', type: 'category' }),
    api.getAdminHouseTemplateCount(),
  ])
  return (data?.template_types?.items ?? []).map(({ key, title }) => {
    const quota = quotas?.find((each) => String(each.key) === String(key))
    return { key, title, used: Number(quota?.used) || 0, total: Number(quota?.total) || 0 }
  })
}
