import type { InjectionKey, Ref } from 'vue'

/**
 * A list of cards provides this value to its cards. It is true if the list only renders the cards near the viewport.
 * The pictures in these cards then need no lazy loading.
 */
export const nearScreenKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('near the screen')
