/** The album of a project or a community, for the grid and the viewer. */
import { api, showFailure } from '@/api'
import type { AlbumItemRecord } from '@/api/records/album'
import type { Tally } from '@/api/records/parts'
import { sideLoad } from '@/mixin'
import { usePage } from '@/runtime'
import { useGlobalStore, useSeoStore } from '@/store'
import { isOn, loadSpaces } from '@/utils'
import { safeAddress } from '@/utils/html'

const LIVE_SPACE = 'space_hdp_1614309072'

/** The types other than photos, each with the icon and the label of the button that opens an item. */
const OPENERS = {
  video: { icon: 'iconbofang', label: '播放视频' },
  pano: { icon: 'iconquanjing', label: '查看全景' },
  live: { icon: 'iconbofang', label: '观看直播' },
} as const

export const openerOf = ({ type = '' }: AlbumItemRecord) =>
  Object.hasOwn(OPENERS, type) ? OPENERS[type as keyof typeof OPENERS] : undefined

export const pictureOf = (item?: AlbumItemRecord) => safeAddress(item?.thumb || item?.image_url, 'picture')

type Rows = Promise<{ data?: AlbumItemRecord[] } | undefined>

interface Source {
  record(): Promise<{ data: { title?: string } }>
  seo: string
  counts(): Promise<{ data?: Tally[] }>
  photos(type?: string, p?: number): Rows
  media: Partial<Record<string, (p?: number) => Rows>>
}

const project = (house_id: string): Source => ({
  record: () => api.getHousesDetailParams({ id: house_id }),
  seo: 'housesPhotoList',
  counts: () => api.getHousesPhotoCount(house_id),
  photos: (type, p) => api.getHousesPhotoListParams({ house_id, type, p }),
  media: {
    video: (p) => api.getHousesVideoListParams({ house_id, p }),
    pano: (p) => api.getHousesPanoListParams({ house_id, p }),
    live: async () => (await loadSpaces<AlbumItemRecord>([LIVE_SPACE], house_id))[LIVE_SPACE],
  },
})

const community = (community_id: string): Source => ({
  record: () => api.getSaleXiaoquDetailParams({ id: community_id }),
  seo: 'salePhotoList',
  counts: () => api.getCommunityPhotoCount(community_id),
  photos: (type, p) => api.getCommunityListPhoto({ community_id, type, p }),
  media: { video: (p) => api.getCommunityVideoListParams({ community_id, p }) },
})

export function useAlbum() {
  const { id = '', object_type: kind } = usePage().query
  const object_type = kind || 'houses'
  const source = (object_type === 'houses' ? project : community)(id)
  const global = useGlobalStore()
  const seo = useSeoStore()

  /**
   * Loads the items of a type, or without a type all photos. `p` is the largest number of items. The viewer must load as
   * many as the album, so that it finds the tapped picture.
   */
  async function itemsOf(type?: string, p = 500): Promise<AlbumItemRecord[]> {
    const media = type && Object.hasOwn(source.media, type) ? source.media[type] : undefined
    const items = (await (media ? media(p) : source.photos(type, p)))?.data ?? []
    return items.map((item) => ({ ...item, type: media ? type : String(item.type) }))
  }

  /** Loads everything except live streams. */
  async function everything() {
    const films = ['video', 'pano'].filter((type) => source.media[type]).map((type) => itemsOf(type, 100))
    return (await Promise.all([...films, itemsOf()])).flat()
  }

  async function liveCount(): Promise<Tally[]> {
    if (!source.media.live || !isOn(global.getGlobalControl['control.live_open'])) return []
    const streams = await itemsOf('live').catch(showFailure)
    return streams ? [{ key: 'live', title: '直播', value: streams.length }] : []
  }

  const counts = sideLoad(async () => {
    const [{ data }, live] = await Promise.all([source.counts(), liveCount()])
    const tabs = [...(data ?? []), ...live].map(({ key, title, value }) => ({ key: String(key), title, count: value }))
    return { data: tabs }
  })

  const record = sideLoad(async () => {
    const answer = await source.record()
    void seo.actionMetaInfo({ routeName: source.seo })
    return answer
  })

  return { named: { id, object_type }, counts, record, itemsOf, everything }
}
