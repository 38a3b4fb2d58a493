import { useGlobalStore } from '@/store'

/** What the site says of itself; empty where it says nothing. */
export const website = (field: 'name' | 'region' | 'mobile_logo') =>
  String(useGlobalStore().getGlobalControl[`website.website_${field}`] ?? '')
