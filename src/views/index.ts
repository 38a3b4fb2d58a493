import vLoadingData from '@/components/v-loading-data/v-loading-data.vue'
import type { Views } from '@/router'
import FailedPage from './components/failed-page.vue'
import PageBoundary from './components/page-boundary.vue'
import HomePage from './pages/index.vue'

export const views: Views = {
  async load(path) {
    // The home page is in the main bundle, because nearly every start opens it. The list of the other pages is loaded
    // on demand.
    if (path === '/pages/index') return HomePage
    const { viewAt } = await import('./by-path')
    return viewAt(path)
  },
  loading: vLoadingData,
  failed: FailedPage,
  boundary: PageBoundary,
}
