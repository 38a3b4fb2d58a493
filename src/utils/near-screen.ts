import type { InjectionKey, Ref } from 'vue'

/**
 * A card list provides this value to the pictures in its cards. True means that the list only renders the cards near
 * the screen. The pictures then load at once, because lazy loading would save nothing.
 */
export const nearScreenKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('near the screen')
