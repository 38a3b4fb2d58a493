import type { Component } from 'vue'

const files = import.meta.glob<Component>(['./**/*.vue', '!./**/components/**', '!./pages/index.vue'], {
  import: 'default',
})

/** Loads the component of a page: `house/detail.vue` is /house/detail. Files in folders `components` are not pages. */
export const viewAt = (path: string) => files[`.${path}.vue`]!()
