import type { InjectionKey, Ref } from 'vue'

/**
 * Whether a list only renders the cards near the screen. The pictures in these cards need no lazy loading, which would
 * make scrolling slower.
 */
export const nearScreenKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('near the screen')
