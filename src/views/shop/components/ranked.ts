import type { ShopRecord } from '@/api/records/person'

/** The rows of a ranked list: a shop's place is its position among those loaded. */
export const ranked = (shops: readonly ShopRecord[]) => shops.map((shop, index) => ({ shop, place: index + 1 }))
