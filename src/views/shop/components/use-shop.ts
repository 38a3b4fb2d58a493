import { detailMixin } from '@/mixin'
import type { ShopKind } from './kinds'

/** Makes a page the page of a shop, titled with its name. `followUp` loads what needs the shop's record. */
export function useShop({ loadFun }: ShopKind, followUp?: () => unknown) {
  const page = detailMixin({
    loadFun,
    detailBack(): void {
      if (page.detail.nickname) page.host.setTitle(page.detail.nickname)
      followUp?.()
    },
  })
  return page
}
