import { detailMixin } from '@/mixin'
import type { ShopKind } from './kinds'

/** The state and methods of a shop's page. `followUp` loads the data that depends on the shop's record. */
export function useShop({ loadFun }: ShopKind, followUp?: () => unknown) {
  return detailMixin({ loadFun, setTitle: ({ nickname }) => nickname, detailBack: () => void followUp?.() })
}
