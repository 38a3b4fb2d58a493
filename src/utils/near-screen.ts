import type { InjectionKey, Ref } from 'vue'

/**
 * Provided by card lists: true if the list only renders the cards near the viewport. The pictures in these cards then
 * need no lazy loading.
 */
export const nearScreenKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('near the screen')
