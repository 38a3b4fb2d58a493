import { shallowReactive } from 'vue'
import { api, getSetting, type Numeric } from '@/api'
import type { PriceCountRecord } from '@/api/records/counters'
import { blockMixin, type Block } from '@/mixin'
import { onPullDown, onReachBottom, onShow, usePage } from '@/runtime'
import { isOn, loadSpaces } from '@/utils'
import { loadCards } from './cards'
import { createFeed } from './feed'
import { SPACES, type HomeLayout } from './layout'
import { loadIcons, loadLottery, loadStatistics } from './menus'

/** How long the blocks wait for the adverts between them, which would push them down, before they show alone. */
const ADVERT_PATIENCE = 500

/** Whether a section has never had an answer and is waiting for one: the time of its skeleton. */
export const isAwaited = ({ data, status }: Block<unknown>) => !data && status !== 'error'

/** Loads the home page. Its sections ask side by side, and one that fails keeps what it had. */
export function homeSections(layout: HomeLayout) {
  const host = usePage()
  const feed = createFeed(host, layout.listTabs)

  const banner = blockMixin(async () => (await loadSpaces([SPACES.banner]))[SPACES.banner]?.data ?? [])
  const statistics = blockMixin(loadStatistics)
  const lottery = blockMixin(loadLottery)
  const icons = blockMixin(loadIcons)
  const blocks = blockMixin(() => loadSpaces(layout.blockSpaces))
  const adverts = blockMixin(() => loadSpaces(layout.advertSpaces))

  const prices: Block<PriceCountRecord> = blockMixin(async () => {
    const { data } = await api.getHousesPriceCount()
    return data && Object.keys(data).length ? data : (prices.data ?? {})
  })

  const redRain = blockMixin(async () => {
    const { data } = await getSetting<{ default?: { show_on_home_page?: Numeric } }>({ key: 'coins', type: 'plugin' })
    return isOn(data?.default?.show_on_home_page)
  })

  async function getBlocks() {
    if (!layout.blockSpaces.length) return
    // The first block may reach into the first screen, so its cards' code travels beside its items.
    void loadCards(layout.blocks[0]?.key)
    await blocks.load()
    if (blocks.status !== 'ready') return
    const advertsLoaded = adverts.load()
    feed.change(0)
    if (feed.status === 'error') void feed.scrollGetData()
    await Promise.race([advertsLoaded, new Promise<void>((resolve) => host.after(ADVERT_PATIENCE, resolve))])
    home.blocksShown = true
  }

  function getData() {
    home.loads++
    if (layout.statistics) void statistics.load()
    void banner.load().then(() => host.stopPullDownRefresh())
    for (const section of [icons, lottery, redRain, prices]) void section.load()
    void getBlocks()
  }

  // What a navigation has cut off goes on by itself at the return; only a failure calls for a new start.
  onShow(() => banner.status === 'error' && getData())
  onPullDown(getData)
  onReachBottom(feed.scrollGetData)

  const sections = { banner, statistics, lottery, icons, prices, blocks, adverts, feed, redRain }
  const home = shallowReactive({ ...sections, loads: 0, blocksShown: false, getBlocks })
  getData()
  return home
}
