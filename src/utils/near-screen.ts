import type { InjectionKey, Ref } from 'vue'

/** True in a list that only renders the cards near the viewport. The cards' pictures then need no lazy loading. */
export const nearScreenKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('near the screen')
