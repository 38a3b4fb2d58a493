/** The content that the editors have selected for a community's page. */
import type { Id } from '@/api'
import type { CommentRecord, QuestionRecord } from '@/api/records/content'
import type { ListingRecord } from '@/api/records/listing'
import type { MediaItem } from '@/components/v-swiper/slides'
import { useGlobalStore } from '@/store'
import { isOn, loadSpaces } from '@/utils'

export const SPACES = {
  photos: 'space_cd_1606384666',
  videos: 'space_cd_1606439642',
  rents: 'space_cd_1606439879',
  sales: 'space_cd_1606439840',
  reviews: 'space_cd_1606439673',
  questions: 'space_cd_1609232371',
}

/** The maximum number of reviews, and of questions. */
const SHOWN = 3

/** Loads all push spaces of a community with one request. */
export async function loadPushed(id: Id) {
  const asks = isOn(useGlobalStore().getGlobalControl['control.ask_switch'])
  const spaces = await loadSpaces<unknown>(
    Object.values(SPACES).filter((uid) => asks || uid !== SPACES.questions),
    id,
  )
  const items = <Item>(name: keyof typeof SPACES) => (spaces[SPACES[name]]?.data ?? []) as Item[]
  return {
    photos: items<MediaItem>('photos'),
    videos: items<MediaItem>('videos'),
    sales: items<ListingRecord>('sales'),
    rents: items<ListingRecord>('rents'),
    reviews: items<CommentRecord>('reviews').slice(0, SHOWN),
    questions: items<QuestionRecord>('questions').slice(0, SHOWN),
  }
}
