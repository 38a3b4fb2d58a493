import type { InjectionKey, Ref } from 'vue'

/** Provided by a list that draws only what is near the screen: the pictures in it have nothing left to wait for. */
export const nearScreenKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('near the screen')
