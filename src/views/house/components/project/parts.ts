/** Everything that a project's page loads besides its record. Each part loads and fails separately. */
import { computed, reactive, ref, watch } from 'vue'
import { api, settingValue, type Params } from '@/api'
import type { CommentRecord, QuestionRecord } from '@/api/records/content'
import type { HouseRecord } from '@/api/records/house'
import type { PushResourceRecord } from '@/api/records/site'
import type { MediaItem } from '@/components/v-swiper/slides'
import { blockMixin, type DetailPage } from '@/mixin'
import { afterFrame, usePage, type Location } from '@/runtime'
import { useGlobalStore } from '@/store'
import { isOff, isOn, loadSpaces, timeOf } from '@/utils'
import { SPACES } from '../sub-page'

/** Sales news of the project, or a guide that the editors have selected for it. */
export interface NewsItem extends PushResourceRecord {
  category?: string
  category_title?: string
  date_add?: string
  publish_at?: string
  created_at?: string
}

/**
 * The timeline request uses this key with `ne:` and the sales news request with `lk:`, so a change
 * here affects both lists.
 */
export const SALES_NEWS = 'loupandongtai'
/**
 * The first filled field wins, and `||` passes over empty texts too. `newsData` sorts by this
 * date, so a new date field must be added here to count in the order.
 */
export const dateOf = (item: NewsItem) => item.date_add || item.publish_at || item.created_at

/** The push spaces of the adverts, by the section that follows. */
const ADVERTS = { news: 'space_ma_1637221480', layouts: 'space_ma_1637221528', reviews: 'space_ma_1637221554' }

/**
 * Fetches several push spaces in one call. Questions are included only if the site's switch is on.
 * Reviews are included only if the project's own comments are off, which is when the `reviews`
 * block below sends no request.
 */
async function getInnerPush(house: HouseRecord) {
  const { questions, reviews, ...always } = SPACES
  const ids = [
    ...(isOn(useGlobalStore().getGlobalControl['control.ask_switch']) ? [questions] : []),
    ...(isOff(house.config_comment_switch) ? [reviews] : []),
    ...Object.values(always),
  ]
  const spaces = await loadSpaces<unknown>(ids, house.id)
  // A space that was not requested or has no data gives an empty list, so the fields below are
  // always arrays. The item type is only asserted, not checked at run time.
  const items = <Item>(id: string) => (spaces[id]?.data ?? []) as Item[]
  return {
    media: {
      picArray: items<MediaItem>(SPACES.pictures),
      videoArray: items<MediaItem>(SPACES.videos),
      panoArray: items<MediaItem>(SPACES.panoramas),
    },
    newsDaogouData: items<NewsItem>(SPACES.guides),
    commentData: items<CommentRecord>(reviews),
    askData: items<QuestionRecord>(questions).slice(0, 3),
  }
}

/**
 * If the setting is off, no space is loaded and the result has no adverts for any section.
 */
async function getAdData() {
  if (!isOn(await settingValue('control_m_ad.mobile_ad_house_detail'))) return {}
  const spaces = await loadSpaces(Object.values(ADVERTS))
  return { news: spaces[ADVERTS.news], layouts: spaces[ADVERTS.layouts], reviews: spaces[ADVERTS.reviews] }
}

/**
 * Creates the blocks without loading them. Call `load` once the project's record is there, because
 * the requests read `page.detail` when they run, not when the blocks are created.
 */
export function useProjectParts(page: DetailPage<HouseRecord>) {
  const host = usePage()
  const global = useGlobalStore()

  /** Creates a block with one request about the project. If `ask` returns false, nothing is requested. */
  const part = <Data>(ask: (id: number) => Promise<{ data: Data }> | false) =>
    blockMixin(async () => (await (ask(page.detail.id) || undefined))?.data)

  // Asks for the plugin first, so the list is requested only if the site has it. Otherwise the
  // result is an empty list, whose first item, as `lottery` takes it, is undefined.
  const ofPlugin = async <Item>(name: string, ask: (query: Params) => Promise<{ data: Item[] }>) =>
    (await global.actionGetPlugin(name)) ? (await ask({ house_id: page.detail.id })).data : []

  const adviserSharer = computed(() => (page.shareUserData?.account_type_key === 'adviser' ? page.shareUserData : null))

  // Returns false while the sharer is still awaited, because the sharer decides which list is
  // right: an adviser's houses, or other projects of the same region. The watcher below repeats
  // the load when that wait ends.
  function getRecommend(id: number) {
    if (!isOn(page.detail.config_bottom_recommend) || page.awaitsSharer) return false
    // A missing, zero or unreadable number becomes 3.
    const p = Number(global.getGlobalControl['control_m.control_m_recommend_number']) || 3
    return adviserSharer.value
      ? api.getAdviserHouseParams({ user_id: adviserSharer.value.id, p })
      : api.getHousesListParams({ id: `ne:${id}`, region: `lk:${page.detail.region ?? ''}`, p })
  }

  // `load` goes through this object, so a block added here is loaded without further changes.
  const blocks = {
    pushed: blockMixin(() => getInnerPush(page.detail)),
    timeline: part((house_id) => api.getHousesNewsParams({ category: `ne:${SALES_NEWS}`, house_id, p: 100 })),
    salesNews: part((house_id) => api.getHousesNewsParams({ category: `lk:${SALES_NEWS}`, house_id, p: 2 })),
    topics: part((object_id) => api.getTopicList({ object_type: 'houses', object_id })),
    enrolls: part((id) => api.getHousesEnrolls({ id })),
    posts: part((house_id) => api.getHousesAdviserTrendParams({ house_id, p: 3 })),
    around: part((id) => api.getHousesAround(id)),
    commentTag: part((id) => api.getHousesComment({ id })),
    reviews: part(
      (object_id) =>
        isOn(page.detail.config_comment_switch) && api.getCommentList({ object_id, object_type: 'houses', p: 3 }),
    ),
    recommended: part(getRecommend),
    lottery: blockMixin(async () => (await ofPlugin('house-lottery', api.getPluginHouseLotteryList))?.[0]),
    envelopes: blockMixin(() => ofPlugin('red-envelope', api.getPluginHouseEnvelopeList)),
    adData: blockMixin(getAdData),
  }
  // The change may come before the project has loaded. Then there is no id and nothing is
  // requested here; the later call of `load` covers it.
  watch(
    () => page.awaitsSharer,
    () => page.detail.id && blocks.recommended.load(),
  )

  /**
   * Becomes true when all parts have loaded, or after a second. The sections are shown then, to avoid layout shifts.
   */
  const gathered = ref(false)

  // News without a readable date counts as time 0 and ends up last. For `commentData`, `??` turns
  // to the pushed reviews only when the request has no data; an empty list from the server stays.
  return reactive({
    ...blocks,
    gathered,
    newsData: computed((): NewsItem[] =>
      [...(blocks.salesNews.data ?? []), ...(blocks.pushed.data?.newsDaogouData ?? [])].sort(
        (a, b) => (timeOf(dateOf(b)) || 0) - (timeOf(dateOf(a)) || 0),
      ),
    ),
    commentData: computed(() => blocks.reviews.data ?? blocks.pushed.data?.commentData),
    moreUrl: computed((): Location =>
      adviserSharer.value
        ? { name: 'shopAdviserDetail', query: { id: adviserSharer.value.id } }
        : { name: 'housesList' },
    ),
    // The pushed content starts before the wait for the frame, because it holds the media for the
    // gallery.
    async load() {
      const { pushed, ...others } = blocks
      const gallery = pushed.load()
      // Sending twelve more requests would delay the first frame.
      await new Promise<void>(afterFrame)
      // A part that is slower than the timeout still fills its own block later. `gathered` is not
      // reset here, so a second load does not hide the sections again.
      await host.withTimeout(Promise.all([gallery, ...Object.values(others).map((block) => block.load())]))
      gathered.value = true
    },
  })
}

export type ProjectParts = ReturnType<typeof useProjectParts>
