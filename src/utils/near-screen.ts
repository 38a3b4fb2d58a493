import type { InjectionKey, Ref } from 'vue'

/** Tells pictures if their list only renders the cards near the screen. Such pictures need no lazy loading. */
export const nearScreenKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('near the screen')
