import { shallowReactive, type Component } from 'vue'

export interface CardKind {
  load(): Promise<{ default: Component }>
  /** What the card list needs besides its items. */
  props: object
}

const flush = { topPadding: false }

/** The card list of each card key. Their code is fetched when a block or a tab first needs it. */
export const CARDS = new Map<string | undefined, CardKind>([
  ['houses', { load: () => import('@/components/v-house/v-house.vue'), props: flush }],
  ['sale', { load: () => import('@/components/v-sale/v-sale.vue'), props: { ...flush, showBroker: false } }],
  ['rent', { load: () => import('@/components/v-rent/v-rent.vue'), props: flush }],
  ['community', { load: () => import('@/components/v-xiaoqu/v-xiaoqu.vue'), props: flush }],
  ['news', { load: () => import('@/components/v-news/v-news.vue'), props: flush }],
  ['ask', { load: () => import('@/components/v-ask/v-ask.vue'), props: { nopush: false } }],
])

/** The card lists whose code has come, or could not be fetched. */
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
