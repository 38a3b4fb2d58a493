/** Starts the app with an additional page for each scene, for example /bench/cards for `scenes/cards.vue`. */
import type { Component } from 'vue'
import { page } from '@/router/page'
import { startApp } from '@/start'

const files = import.meta.glob<Component>('./scenes/**/*.vue', { import: 'default' })
const scenes = Object.entries(files).map(
  ([file, load]) => [file.replace(/^\.\/scenes(.*)\.vue$/, '/bench$1'), load] as const,
)

/** The page for forms that edit a record. */
const EDITOR = '/bench/form/show'

void startApp({
  routes: Object.fromEntries(
    scenes.map(([path]) => [path, page(path, '组件', { pullDown: true, recordForm: path === EDITOR })]),
  ),
  views: Object.fromEntries(scenes),
})
