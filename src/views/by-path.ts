import type { Component } from 'vue'

const files = import.meta.glob<Component>(['./**/*.vue', '!./**/components/**', '!./pages/index.vue'], {
  import: 'default',
})

/** `house/detail.vue` draws the page /house/detail. What lies in a folder `components` is no page. */
export const viewAt = (path: string) => files[`.${path}.vue`]!()
