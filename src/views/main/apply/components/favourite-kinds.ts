/*
 * Describes the tabs of a favourites list and how a bookmark is drawn in each. `home` builds the
 * cards that link to a detail page, while `shop` shows a person and runs an opener instead. The
 * news tab spreads a `home` card and replaces its `lines`, so that only the date remains there.
 */
import type { ListingType } from '@/api/records/listing'
import type { BookmarkRecord } from '@/api/records/own'
import { showToast, type RouteName } from '@/runtime'
import { phrase, shopOpener, type RecordCard } from '@/utils'
import { whyGone } from '@/utils/listing'
import { inWords, listingPrice } from '@/utils/presenters'

type Card = RecordCard<BookmarkRecord>

const markedOn = ({ created_at }: BookmarkRecord) => phrase`收藏日期：${created_at?.slice(0, 10)}`

const home = (name: RouteName, market?: ListingType): Card => ({
  picture: 'thumb',
  title: 'title',
  badge: (row) => ({ title: whyGone(row), tone: 'grey' }),
  // Without a `market`, as for 新房 and 小区, or with an empty `zj`, the second item is a falsy value
  // instead of a price.
  lines: (row) => [
    markedOn(row),
    market && Boolean(row.zj) && { text: inWords(listingPrice(row, market)), highlight: true },
    row.bottomType2,
  ],
  link: ({ id }) => ({ name, query: { id } }),
})

const shop: Card = {
  person: { avatar: 'avatar', name: ({ nickname, company }) => nickname || company, note: markedOn },
  badge: ({ account_type_title }) => ({ title: account_type_title }),
  // If `shopOpener` returns nothing for a row, the fallback shows a toast, so that a tap still has
  // an effect.
  run: (row) => (shopOpener(row) ?? (() => showToast('暂不可跳转')))(),
}

/** The tabs of the favourites, each with the card of its rows. */
export const favouriteKinds: { title: string; key: string; card: Card }[] = [
  { title: '资讯', key: 'news', card: { ...home('housesNewsDetail'), lines: (row) => [markedOn(row)] } },
  { title: '二手房', key: 'sales', card: home('saleDetail', 'sales') },
  { title: '出租', key: 'rents', card: home('rentDetail', 'rents') },
  { title: '新房', key: 'houses', card: home('housesDetail') },
  { title: '店铺', key: 'users', card: shop },
  { title: '小区', key: 'communities', card: home('saleXiaoquDetail') },
]
