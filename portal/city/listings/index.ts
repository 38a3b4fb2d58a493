/** The resale and rental listings. */
import { daysAgo, hoursAgo, inDays, random, table, times, type Db, type Random } from '../../core'
import { cases, withCases } from '../cases'
import { communities, type Community } from '../communities'
import { inTurn, panorama, picture, video } from '../sketching'
import { accounts, users, usersOf, type User } from '../users'
import { commercial, type Deal } from './commercial'
import { homeForSale, homeToLet, type Sketch } from './dwellings'
import type { CommercialKind, Listing, Market } from './listing'

export * from './listing'

/**
 * Homes take the ids from 1 up to these numbers. The commercial runs start at ids from `cases` and
 * must stay clear of them.
 */
const HOMES = { sales: 530, rents: 120 }
/** The number of listings of each commercial kind: a little more than a page. */
const PREMISES = 12

/**
 * Copies the owner's name and phone into the listing, so a case can replace the name and leave the
 * account as it is.
 */
const ownedBy = ({ id, name, phone }: User) => ({ user_id: id, xingming: name, phone })

/** The communities of those listings whose case depends on it. */
const COMMUNITY_OF: Record<number, number> = {
  [cases.sale.onePricePoint]: cases.community.onePricePoint,
  [cases.sale.fallingPrice]: cases.community.falling,
}

/**
 * Builds one listing: picks its community, draws the general fields, then lets `sketch` add the
 * rest from the same `dice`. An extra draw here therefore comes before those of the sketch.
 */
function publish(db: Db, market: Market, id: number, sketch: (dice: Random, community: Community) => Sketch): Listing {
  const dice = random(`${market} ${id}`)
  // Communities without agents are passed over. A listing with an entry in `COMMUNITY_OF` gets
  // that community; the others go through the settled ones in turn.
  const settled = communities.all(db).filter((community) => community.agent_ids.length)
  const community = communities.find(db, COMMUNITY_OF[id]) ?? inTurn(settled, id)
  // Every listing gets a different time, because otherwise their order would be random.
  const hours = dice.int(2, 24 * 20) + id / 1000
  // Some listings after the cases have been sold recently.
  const isDealt = id > 30 && id <= HOMES[market] && id % 25 === 0
  // The creation time lies at least a day before the refresh. The sketch is spread last, so its
  // fields win. Of the homes, ids 50, 75, 100 and so on are sold, at the time of their last
  // refresh.
  return {
    id,
    ...ownedBy(id === 1 ? users.get(db, accounts.agent.id) : dice.pick(usersOf(db, 'agent'))),
    property_type: 1,
    config_middle_phone: 0,
    is_valid: 1,
    clicks: dice.int(20, 1800),
    created_at: hoursAgo(hours + dice.int(24, 24 * 60)),
    date_refresh: hoursAgo(hours),
    date_deal: isDealt ? hoursAgo(hours) : '',
    date_top: '',
    date_red: '',
    date_recommend: id > 30 && id % 17 === 0 ? inDays(5) : '',
    up_video: dice.chance(0.25) ? video(id) : '',
    code_video: '',
    code_vr: dice.chance(0.2) ? panorama(id) : '',
    ...sketch(dice, community),
  }
}

/**
 * Returns the homes first, then twelve listings for each run. Both go through `publish` and differ
 * only in the sketch they pass.
 */
function listings(db: Db, market: Market, runs: [firstId: number, CommercialKind, Deal][]): Listing[] {
  const home = market === 'sales' ? homeForSale : homeToLet
  return [
    ...times(HOMES[market], (id) => publish(db, market, id, (dice, community) => home(dice, id, community))),
    ...runs.flatMap(([firstId, kind, deal]) =>
      times(PREMISES, (number) => {
        // The first listing of a run has exactly `firstId`, which is how a case such as
        // `sale.office` lands on the right kind. A run from 601 would end at 612.
        const id = firstId + number - 1
        // The overrides must follow the spread of `publish`, which has already drawn an owner and
        // perhaps a video and a panorama.
        return {
          ...publish(db, market, id, (dice, community) => commercial(dice, id, kind, deal, community)),
          // The account "agent" has a listing of each kind to edit.
          ...(number === PREMISES && ownedBy(users.get(db, accounts.agent.id))),
          up_video: '',
          code_vr: '',
        }
      }),
    ),
  ]
}

/** The cases that both markets have. */
function commonCases(db: Db) {
  // The refresh times of half an hour and an hour are more recent than those `publish` gives,
  // which start at two hours. These cases therefore precede ordinary listings when sorted by
  // refresh.
  return {
    complete: {
      date_top: inDays(7),
      date_recommend: inDays(7),
      date_refresh: hoursAgo(0.5),
      up_video: video(1),
      code_vr: panorama(1),
    },
    redTitle: { date_red: inDays(7), date_refresh: hoursAgo(1) },
    offShelf: { is_valid: 0 },
    unpriced: { zj: 0, dj: 0 },
    personal: { ...ownedBy(users.get(db, accounts.memberWithoutIm.id)), xingming: '郑女士', property_type: 2 },
    withoutOwner: { user_id: 0 },
  }
}

/**
 * These blank what a sketch has filled in. Each market adds its own title and empties its own
 * texts.
 */
const bare = { community_id: 0, community_title: '', fwpt: [], kfsj: '', map: '' }
const noMedia = { thumb: '', tujis: [], up_video: '', code_vr: '' }

/**
 * Needs the communities and users, which it reads through `db` while the rows are built.
 */
export const sales = table<Listing>('Sale', (db) => {
  const { sale } = cases
  const common = commonCases(db)
  const rows = listings(db, 'sales', [
    [sale.office, 'office', 'sale'],
    [sale.shop, 'shop', 'sale'],
    [sale.land, 'land', 'sale'],
    [sale.parking, 'parking', 'sale'],
    [sale.plant, 'plant', 'sale'],
    [sale.warehouse, 'warehouse', 'sale'],
  ])
  // An entry here replaces the common one of the same name as a whole. `complete` and `offShelf`
  // therefore spread the common version again before adding to it. `soldAndOffShelf` meets two
  // reasons of `whyNotOffered`, which reports the sale because it checks that first. The figures
  // of `fractionalPrice` agree: 134.25 × 10,000 / 89.5 is 15,000.
  return withCases(rows, sale, {
    ...common,
    complete: {
      ...common.complete,
      fyts: '<p>一线江景，<strong>客厅和主卧都能看江</strong>；步行五分钟到滨江公园。</p>',
      fwjs: '深耕本小区多年，从看房、贷款到过户全程陪同。',
      replaces: picture('thumb', 1),
      verify_code_number: 'LJ20481024',
      verify_code_url: 'https://example.com/verify/LJ20481024',
      fd_name: '钱先生',
      fd_phone: '13900000101',
    },
    recommended: { date_recommend: inDays(7), date_refresh: hoursAgo(1.5) },
    soldAndOffShelf: { date_deal: daysAgo(3), is_valid: 0 },
    offShelf: { ...common.offShelf, ...ownedBy(users.get(db, accounts.agent.id)), checked: 0 },
    downPayment: { down_payment: 20 },
    bare: { ...bare, title: '临街多层住宅 满两年 业主诚售', xqpt: '', content: '' },
    withoutPicture: noMedia,
    verifyCodeWithoutLink: { verify_code_number: 'LJ20481033' },
    byMember: { ...ownedBy(users.get(db, accounts.member.id)), xingming: '周女士' },
    byLoneBroker: ownedBy(users.get(db, accounts.uncertifiedAgent.id)),
    embedCodeOnly: { ...noMedia, code_video: `<iframe src="${video(17)}?from=embed&amp;autoplay=0"></iframe>` },
    onlyPictures: { up_video: '', code_vr: '' },
    promotionsOver: { date_red: daysAgo(1), date_recommend: daysAgo(1) },
    fractionalPrice: { ...ownedBy(users.get(db, accounts.agent.id)), zj: 134.25, mj: 89.5, dj: 15000, entrust_id: 5 },
    land: { condo_tour_price: 0, condo_tour_discount: '' },
    warehouse: { service_voltage: '0' },
  })
})

/**
 * Shops, land and parking have separate runs for letting and transfer, since the deal decides
 * about the fee and the wording of the title.
 */
export const rents = table<Listing>('Rent', (db) => {
  const { rent } = cases
  const rows = listings(db, 'rents', [
    [rent.officeWithoutGrade, 'office', 'letting'],
    [rent.shop, 'shop', 'letting'],
    [rent.shopTransfer, 'shop', 'transfer'],
    [rent.land, 'land', 'letting'],
    [rent.landTransfer, 'land', 'transfer'],
    [rent.parking, 'parking', 'letting'],
    [rent.parkingTransfer, 'parking', 'transfer'],
    [rent.plant, 'plant', 'letting'],
    [rent.warehouseOneStorey, 'warehouse', 'letting'],
  ])
  // A fee of 0 has to be set as a case, because `commercial` rounds up and gives at least 1 for
  // any positive rent.
  return withCases(rows, rent, {
    ...commonCases(db),
    let: { date_deal: daysAgo(2) },
    bare: { ...bare, title: '整租 临街多层住宅 价格实惠', fyld: '', xqjs: '', zbpt: '', jtcx: '', content: '' },
    officeWithoutGrade: { shop_type: 'danchunxingxiezilou', office_level: '' },
    sharedOffice: {
      shop_type: 'zongheti',
      office_publish_type: 'lianhebangong',
      room_type: '3',
      lhbgpp: '同舟空间',
      kzl: 12,
    },
    shopWithoutTerm: { qzq: undefined },
    shopTransferWithoutFee: { transfer_fee: 0 },
    warehouseOneStorey: { szlc: '0' },
    warehouseSeveralStoreys: { szlc: '1' },
    warehouseStoreysUnknown: { szlc: undefined },
  })
})

/**
 * The keys are the values of `Market`, so a table can be looked up by market. Bookmarks use the
 * same words as their `object_type`.
 */
export const markets = { sales, rents }
