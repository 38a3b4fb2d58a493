import { shallowReactive } from 'vue'
import { api, getSetting, type Numeric } from '@/api'
import type { PriceCountRecord } from '@/api/records/counters'
import { blockMixin, type Block } from '@/mixin'
import { onPullDown, onReachBottom, onShow, usePage } from '@/runtime'
import { useGlobalStore } from '@/store'
import { isOn, loadSpaces } from '@/utils'
import { loadCards } from './cards'
import { createFeed } from './feed'
import { SPACES, type HomeLayout } from './layout'
import { loadIcons, loadLottery, loadStatistics } from './menus'

/** How long, in milliseconds, the page stays empty: a first screen that comes at once is drawn once, without ghosts before it. */
const USUAL_WAIT = 200
/** How long what has come is held back so that it can show together with what has not. */
const PATIENCE = 600
/** The same for the answer that says whether there is a lottery row: a late row pushes the whole page down. */
const PATIENCE_WITH_PLUGINS = 2000

/** Whether a section has never had an answer and is waiting for one: the time of its skeleton. */
export const isAwaited = ({ data, status }: Block<unknown>) => !data && status !== 'error'

/** Loads the home page. Its sections ask side by side, and one that fails keeps what it had. */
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
    home.hasLottery = isOn(await global.actionGetPlugin('house-lottery'))
    if (home.hasLottery) void navLotteryData.load()
    const coins = await getSetting<{ default?: { show_on_home_page?: Numeric } }>({ key: 'coins', type: 'plugin' })
    home.redRainShow = isOn(coins.data?.default?.show_on_home_page)
  }

  async function getBlocks() {
    if (!layout.blockSpaces.length) return
    // The first block reaches into the first screen, so its cards' code travels beside its items.
    await Promise.all([blocks.load(), loadCards(layout.blocks[0]?.key)])
    if (blocks.status !== 'ready') return
    const advertsLoaded = adverts.load()
    feed.change(0)
    if (feed.status === 'error') void feed.scrollGetData()
    // Adverts that came after the blocks would push them down.
    await host.withTimeout(advertsLoaded, PATIENCE)
    home.blocksShown = true
  }

  function getData() {
    home.loads++
    if (layout.statistics) void navHousestatsData.load()
    void hdpPushData.load().then(() => host.stopPullDownRefresh())
    void navIcons.load()
    void priceData.load()
    void Promise.all([
      host.withTimeout(getPlugins(), PATIENCE_WITH_PLUGINS),
      host.withTimeout(getBlocks(), PATIENCE),
    ]).finally(() => (home.stage = 'content'))
  }

  // What a navigation has cut off goes on by itself at the return; only a failure calls for a new start.
  onShow(() => hdpPushData.status === 'error' && getData())
  onPullDown(getData)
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
    /** The content shows once its parts have come, or have been waited for long enough: from then on nothing pushes another down. */
    stage: 'empty' as 'empty' | 'ghosts' | 'content',
    redRainShow: false,
    blocksShown: false,
    getData,
  })
  getData()
  host.after(USUAL_WAIT, () => home.stage === 'empty' && (home.stage = 'ghosts'))
  return home
}
