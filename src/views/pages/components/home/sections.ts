import { shallowReactive } from 'vue'
import { api, getSetting, type Numeric } from '@/api'
import type { PriceCountRecord } from '@/api/records/counters'
import { blockMixin, type Block } from '@/mixin'
import { onPullDown, onReachBottom, onRefetch, onShow, usePage } from '@/runtime'
import { useGlobalStore } from '@/store'
import { isOn, loadSpaces } from '@/utils'
import { loadCards } from './cards'
import { createFeed } from './feed'
import { SPACES, type HomeLayout } from './layout'
import { loadIcons, loadLottery, loadStatistics } from './menus'

/** How long the page stays empty before it shows skeletons, in milliseconds. A fast response needs none. */
const USUAL_WAIT = 200
/** How long loaded sections wait for the others, in milliseconds, so that all appear together. */
const PATIENCE = 600
/** The same for the response that enables the lottery row. Longer, because a late row would shift the whole page. */
const PATIENCE_WITH_PLUGINS = 2000

/** Whether a section needs a skeleton, because it has no data yet and its request has not failed. */
export const isAwaited = ({ data, status }: Block<unknown>) => !data && status !== 'error'

/** Loads the sections of the home page in parallel. A section whose request fails keeps its old data. */
export function homeSections(layout: HomeLayout) {
  const host = usePage()
  const global = useGlobalStore()

  const navHousestatsData = blockMixin(loadStatistics)
  const hdpPushData = blockMixin(async () => (await loadSpaces([SPACES.banner]))[SPACES.banner]?.data ?? [])
  const navIcons = blockMixin(loadIcons)
  const navLotteryData = blockMixin(loadLottery)
  const priceData: Block<PriceCountRecord> = blockMixin(async () => {
    const { data } = await api.getHousesPriceCount()
    return data && Object.keys(data).length ? data : (priceData.data ?? {})
  })
  const blocks = blockMixin(() => loadSpaces(layout.blockSpaces))
  const adverts = blockMixin(() => loadSpaces(layout.advertSpaces))
  const feed = createFeed(host, layout.listTabs)

  async function getPlugins() {
    home.hasLottery = await global.actionGetPlugin('house-lottery')
    if (home.hasLottery) void navLotteryData.load()
    const coins = await getSetting<{ default?: { show_on_home_page?: Numeric } }>({ key: 'coins', type: 'plugin' })
    home.redRainShow = isOn(coins.data?.default?.show_on_home_page)
  }

  async function getBlocks(resetsFeed?: boolean) {
    if (!layout.blockSpaces.length) return
    // Load the code of the first block's cards in parallel with its items, because this block is visible at once.
    await Promise.all([blocks.load(), loadCards(layout.blocks[0]?.key)])
    if (blocks.status !== 'ready') return
    const advertsLoaded = adverts.load()
    if (resetsFeed || feed.current < 0) feed.reset()
    if (feed.status === 'error') void feed.scrollGetData()
    // Wait for the adverts, because late ones would shift the blocks.
    await host.withTimeout(advertsLoaded, PATIENCE)
    home.blocksShown = true
  }

  async function showContent() {
    if (home.stage === 'empty') {
      // Render the search and the banner in a separate task, because rendering everything at once would block input.
      home.stage = 'banner'
      await new Promise((resolve) => setTimeout(resolve))
    }
    home.stage = 'content'
  }

  /** Loads all sections again. Only a pull-down returns the feed to its first tab. */
  function getData(resetsFeed?: boolean) {
    home.loads++
    if (layout.statistics) void navHousestatsData.load()
    const bannerLoaded = hdpPushData.load()
    void navIcons.load()
    void priceData.load()
    void Promise.all([
      host.withTimeout(getPlugins(), PATIENCE_WITH_PLUGINS),
      host.withTimeout(getBlocks(resetsFeed), PATIENCE),
    ]).finally(showContent)
    return bannerLoaded
  }

  // Requests that navigation has aborted are sent again by themselves. Only a failure needs a reload.
  onShow(() => (hdpPushData.status === 'error' || blocks.status === 'error') && getData())
  onRefetch(() => feed.status === 'error' && feed.scrollGetData())
  onPullDown(() => getData(true))
  onReachBottom(feed.scrollGetData)

  const home = shallowReactive({
    navHousestatsData,
    hdpPushData,
    navIcons,
    navLotteryData,
    priceData,
    blocks,
    adverts,
    feed,
    loads: 0,
    hasLottery: false,
    /**
     * 'banner' shows only the search and the banner, 'ghosts' also skeletons. 'content' follows when all parts have loaded
     * or the maximum wait is over, to avoid layout shifts.
     */
    stage: 'empty' as 'empty' | 'ghosts' | 'banner' | 'content',
    redRainShow: false,
    blocksShown: false,
    getData,
  })
  getData()
  host.after(USUAL_WAIT, () => home.stage === 'empty' && (home.stage = 'ghosts'))
  return home
}
