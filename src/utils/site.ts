import { useGlobalStore } from '@/store'

/** Returns the site's name, region or logo; empty if it is not set. */
export const website = (field: 'name' | 'region' | 'mobile_logo') =>
  String(useGlobalStore().getGlobalControl[`website.website_${field}`] ?? '')
