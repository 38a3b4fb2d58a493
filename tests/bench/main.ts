/** The app with a page more for each scene: `scenes/cards.vue` is /bench/cards. It shows components that no page does. */
import type { Component } from 'vue'
import { page } from '@/router/page'
import { startApp } from '@/start'

const files = import.meta.glob<Component>('./scenes/**/*.vue', { import: 'default' })
const scenes = Object.entries(files).map(
  ([file, load]) => [file.replace(/^\.\/scenes(.*)\.vue$/, '/bench$1'), load] as const,
)

void startApp({
  routes: Object.fromEntries(scenes.map(([path]) => [path, page(path, '组件', { pullDown: true })])),
  views: Object.fromEntries(scenes),
})
