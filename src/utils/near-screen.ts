import type { InjectionKey, Ref } from 'vue'

/** True if a picture needs no lazy loading, because its list only renders the cards near the screen. */
export const nearScreenKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('near the screen')
