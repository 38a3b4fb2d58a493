/**
 * Everything that the page of a distribution project loads besides its record. Each part loads and fails separately.
 */
import { api } from '@/api'
import type { CommentRecord, QuestionRecord } from '@/api/records/content'
import type { DistributionRecord } from '@/api/records/distribution'
import type { MediaItem } from '@/components/v-swiper/slides'
import { blockMixin, type DetailPage } from '@/mixin'
import { useGlobalStore } from '@/store'
import { isOn, loadSpaces, phrase } from '@/utils'
import { priceLine } from '@/utils/house'
import { SPACES } from '../../components/sub-page'

/**
 * The switch is read from the store on each call, so a page that calls this later sees the setting
 * as it stands then.
 */
export const asksAreOn = () => isOn(useGlobalStore().getGlobalControl['control.ask_switch'])

export function useExtras(page: DetailPage<DistributionRecord>) {
  // The spaces are looked up by `house_id`, not by the distribution record's own `id`. The answer
  // is keyed by space name, and a space that is absent from it gives undefined.
  const pushed = async <Item>(space: string) => (await loadSpaces<Item>([space], page.detail.house_id))[space]?.data

  const blocks = {
    pictures: blockMixin(() => pushed<MediaItem>(SPACES.pictures)),
    questions: blockMixin(async () => (asksAreOn() ? pushed<QuestionRecord>(SPACES.questions) : [])),
    reviews: blockMixin(() => pushed<CommentRecord>(SPACES.reviews)),
    commentTag: blockMixin(async () => (await api.getHousesComment({ id: page.detail.house_id })).data),
    trend: blockMixin(async () => {
      const { unit, points } = priceLine((await api.getHousesPriceList(page.detail.house_id)).data)
      if (!points.length) return undefined
      // Reversing in place before both maps keeps each month label at the same index as its price.
      points.reverse()
      return {
        unit,
        categories: points.map(({ year, month }) => phrase`${year}-${month}`),
        data: points.map(({ price }) => price),
      }
    }),
    recommended: blockMixin(async () => {
      // The filter uses the record's own `id`, so that the project on the page is not recommended
      // to its own visitors.
      const query = { id: `ne:${page.detail.id}`, p: 5, order: 'click:desc' }
      return (await api.getHousesDistributionListParams(query)).data
    }),
  }

  // All blocks start at once and read `page.detail` as they run, so the record must be there
  // before `load` is called.
  return { ...blocks, load: () => Promise.all(Object.values(blocks).map((block) => block.load())) }
}
