import { detailMixin } from '@/mixin'
import type { ShopKind } from './kinds'

/** Makes a page the page of a shop, titled with its name. `followUp` loads what needs the shop's record. */
export function useShop({ loadFun }: ShopKind, followUp?: () => unknown) {
  return detailMixin({ loadFun, setTitle: ({ nickname }) => nickname, detailBack: () => void followUp?.() })
}
