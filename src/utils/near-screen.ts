import type { InjectionKey, Ref } from 'vue'

/** Provided by lists that only render cards near the viewport: their pictures need no lazy loading. */
export const nearScreenKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('near the screen')
