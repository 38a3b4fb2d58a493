import { shallowReactive, type Component } from 'vue'
import vHouse from '@/components/v-house/v-house.vue'
import vSale from '@/components/v-sale/v-sale.vue'
import type { RouteName } from '@/runtime'

interface CardKind {
  /** The page that a card opens. */
  page: RouteName
  load(): Promise<{ default: Component }>
  /** The props of the card list, except its items. */
  props: object
}

const flush = { topPadding: false }

/**
 * The card lists by card key. The first two are in the home page's bundle, because most home pages start with them. The
 * others are loaded on demand.
 */
export const CARDS = new Map<string | undefined, CardKind>([
  ['houses', { page: 'housesDetail', load: async () => ({ default: vHouse }), props: flush }],
  ['sale', { page: 'saleDetail', load: async () => ({ default: vSale }), props: { ...flush, showBroker: false } }],
  ['rent', { page: 'rentDetail', load: () => import('@/components/v-rent/v-rent.vue'), props: flush }],
  ['community', { page: 'saleXiaoquDetail', load: () => import('@/components/v-xiaoqu/v-xiaoqu.vue'), props: flush }],
  ['news', { page: 'housesNewsDetail', load: () => import('@/components/v-news/v-news.vue'), props: flush }],
  ['ask', { page: 'housesAskDetail', load: () => import('@/components/v-ask/v-ask.vue'), props: { nopush: false } }],
])

/** The card lists whose code has been loaded, or 'error' if that failed. */
export const loadedCards = shallowReactive(new Map<string | undefined, Component | 'error'>())

export async function loadCards(key?: string) {
  const loaded = await CARDS.get(key)
    ?.load()
    .then(
      (module) => module.default,
      () => 'error' as const,
    )
  if (loaded) loadedCards.set(key, loaded)
}
