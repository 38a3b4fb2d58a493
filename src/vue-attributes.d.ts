import type { HTMLAttributes } from 'vue'

/** Templates are checked, so what is handed through a component to its element, undeclared, must be named here. */
type HandedThrough = 'role' | 'inert' | 'onKeydown' | 'onMousedown' | 'onScroll' | 'onWheel'

declare module 'vue' {
  interface ComponentCustomProps extends Pick<HTMLAttributes, HandedThrough> {
    /** What iPhones must consider when they suggest a password. */
    passwordrules?: string
  }
}
