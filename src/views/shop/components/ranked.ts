import type { ShopRecord } from '@/api/records/person'

/** Returns the rows of a ranking. The place of a shop is its position among the loaded ones. */
export const ranked = (shops: readonly ShopRecord[]) => shops.map((shop, index) => ({ shop, place: index + 1 }))
