import type { Component } from 'vue'
import vLoadingData from '@/components/v-loading-data/v-loading-data.vue'
import type { Views } from '@/router'
import FailedPage from './components/failed-page.vue'
import MissingPage from './components/missing-page.vue'
import PageBoundary from './components/page-boundary.vue'
import HomePage from './pages/index.vue'

const files = {
  ...import.meta.glob<Component>(['./**/*.vue', '!./**/components/**', '!./pages/index.vue'], { import: 'default' }),
  // Nearly every run begins at home, so its code comes with the app's.
  './pages/index.vue': async () => HomePage,
}

/** `house/detail.vue` draws the page /house/detail. What lies in a folder `components` is no page. */
export const views: Views = {
  byPath: Object.fromEntries(
    Object.entries(files).map(([file, load]) => [file.slice('.'.length, -'.vue'.length), load]),
  ),
  missing: MissingPage,
  loading: vLoadingData,
  failed: FailedPage,
  boundary: PageBoundary,
}
