/** Offices, shops, land, parking spaces, plants and warehouses. */
import type { Random } from '../../core'
import { titleOf } from '../../settings/categories'
import { placeOf, quarters } from '../../settings/places'
import type { Community } from '../communities'
import { anyKey, gallery, keyOf, paragraphs, roundTo, someKeys, spotIn } from '../sketching'
import { inCommunity, type Sketch } from './dwellings'
import { commercialKeys, type CommercialKind, type Listing, type Market } from './listing'

/**
 * `commercial` takes `noun` and `worth` out before the rest goes into the listing. `mj` is
 * required because prices are multiplied and divided by it.
 */
interface Premises extends Partial<Listing> {
  mj: number
  /** Its name in the listing's title. */
  noun: string
  /** The sale price per unit of area, in yuan. */
  worth: number
}

/**
 * '1' is listed twice to make it the likelier answer.
 */
const either = (dice: Random) => dice.pick(['0', '1', '1'])

/**
 * The building has at least one storey more than `highest`, so the listing's own storey never
 * exceeds the total. An office is at most on 24 of 25 or more.
 */
const storeys = (dice: Random, highest: number) => ({
  szlc: String(dice.int(1, highest)),
  zlc: String(highest + dice.int(1, 4)),
  cx: anyKey(dice, 'cx', 4),
  zxcd: anyKey(dice, 'zxcd', 4),
  fl: anyKey(dice, 'fl', 4),
  period: 40,
})

/**
 * The tower's name is stored as the community's title, without a `community_id`. It survives the
 * later spread because an office's spot has no community title.
 */
const inTower = (name: string) => ({ noun: `${name} 办公室`, community_title: name })

/**
 * `szlc` is a flag here and not a storey number: the rental cases set '0' for a one-storey
 * warehouse and '1' for one with several.
 */
const hall = (dice: Random) => ({
  mj: dice.int(6, 60) * 100,
  szlc: dice.pick(['0', '1']),
  first_layer_height: dice.int(6, 12),
  qzmj: 500,
  land_status: anyKey(dice, 'land_status'),
  service_voltage: String(dice.pick([250, 400, 630])),
  period: 50,
})

/**
 * Each function draws the facts of one kind. The market matters only to shops, whose label list
 * differs between sale and rent.
 */
const premises: Record<CommercialKind, (dice: Random, market: Market) => Premises> = {
  office: (dice) => ({
    ...storeys(dice, 24),
    ...inTower(dice.pick(['环球中心', '创智大厦', '金融广场', '云谷大厦'])),
    mj: dice.int(8, 60) * 10,
    worth: dice.int(12000, 21000),
    shop_type: anyKey(dice, 'office_type'),
    office_publish_type: 'chunxiezilou',
    office_level: anyKey(dice, 'xieziloujibie', 3),
    can_register: either(dice),
    can_split: either(dice),
    dfl: dice.int(65, 78),
    qzmj: 80,
    building: `${dice.pick([...'ABC'])}座`,
    fwpt: someKeys(dice, 'office_fwpt', 5),
    special_label: someKeys(dice, 'office_ts', 1),
  }),
  // The area is the product of width and depth, so the three figures agree: 8 by 8 gives 64.
  shop(dice, market) {
    const [shop_type, face_width, depth] = [anyKey(dice, 'shop_type', 3), dice.int(4, 12), dice.int(8, 16)]
    return {
      ...storeys(dice, 1),
      noun: titleOf('shop_type', shop_type),
      mj: face_width * depth,
      worth: dice.int(24000, 46000),
      shop_type,
      face_width,
      depth,
      floor_height: dice.int(4, 6),
      manage_state: either(dice),
      shop_hy: someKeys(dice, 'shop_hy', 3),
      traffic_crowd: someKeys(dice, 'traffic_crowd', 2),
      fwpt: someKeys(dice, 'shop_fwpt', 5),
      special_label: [anyKey(dice, market === 'sales' ? 'shop_ts' : 'rent_shop_ts', 3)],
    }
  },
  // Area and `worth` are both per 亩 here, which is why `worth` is in the hundreds of thousands.
  // `commercial` multiplies them without converting, so the two units must change together.
  land(dice) {
    const land_use = anyKey(dice, 'land_use')
    return {
      noun: titleOf('land_use', land_use),
      mj: dice.int(5, 60),
      mj_unit: keyOf('mj_unit', '亩'),
      worth: dice.int(18, 45) * 10_000,
      land_use,
      land_source: anyKey(dice, 'land_source'),
      circulation_year: dice.pick([20, 30, 40, 50]),
      all_warrant: either(dice),
      land_use_certificate: '1',
      condo_tour_price: 300,
      condo_tour_discount: '成交后带看费全额抵扣',
      special_label: someKeys(dice, 'special_label', 2),
    }
  },
  parking(dice) {
    const shop_type = anyKey(dice, 'carport_type')
    return {
      noun: titleOf('carport_type', shop_type),
      mj: dice.int(12, 16),
      worth: dice.int(8000, 15000),
      shop_type,
    }
  },
  plant(dice) {
    const shop_type = anyKey(dice, 'plant_type')
    // The facts are collected first because the drawn labels decide about `kbfp` below.
    const plant = {
      ...hall(dice),
      noun: titleOf('plant_type', shop_type),
      worth: dice.int(3200, 5600),
      shop_type,
      structure: someKeys(dice, 'plant_structure', 1),
      plant_new_old: anyKey(dice, 'plant_new_old'),
      kbfp: either(dice),
      building_bearing: String(dice.int(1, 3)),
      fire_filing: either(dice),
      fwpt: someKeys(dice, 'plant_fwpt', 4),
      special_label: someKeys(dice, 'plant_ts', 1),
    }
    // A plant labelled 可办环评 must have `kbfp` set to '1', whatever `either` drew, or the label and
    // the fact could contradict each other.
    return plant.special_label.includes(keyOf('plant_ts', '可办环评')) ? { ...plant, kbfp: '1' } : plant
  },
  // `shop_type` is a list here, unlike in the other kinds, and `repacked` follows from the type
  // instead of being drawn.
  warehouse(dice) {
    const type = anyKey(dice, 'warehouse_type')
    return {
      ...hall(dice),
      noun: titleOf('warehouse_type', type),
      worth: dice.int(2800, 4800),
      shop_type: [type],
      structure: someKeys(dice, 'warehouse_structure', 1),
      car_limit: dice.pick(['9.6', '13', '17.5']),
      floor_bearing: String(dice.int(2, 5)),
      fire_rating: anyKey(dice, 'fire_rating'),
      repacked: type === keyOf('warehouse_type', '保税仓库') ? '1' : '0',
      floor_material: someKeys(dice, 'floor_material', 2),
      unload: someKeys(dice, 'unload', 1),
      unload_device: someKeys(dice, 'unload_device', 2),
      special_label: someKeys(dice, 'warehouse_feature', 1),
    }
  },
}

/**
 * One of these phrases is drawn per listing and repeated in its title, description and content, so
 * each must read well in all three.
 */
const DRAWS: Record<CommercialKind, string[]> = {
  office: ['视野开阔', '正对电梯厅', '带隔断', '格局方正'],
  shop: ['人流量大', '展示面宽', '正对小区大门', '客源稳定'],
  land: ['三通一平', '紧邻主干道', '地块方正'],
  parking: ['进出方便', '靠近单元门', '位置宽敞'],
  plant: ['配电充足', '形象好', '大车好进出'],
  warehouse: ['干燥通风', '近物流园', '消防齐全'],
}

/**
 * A transfer is a letting with a fee and a remaining term. Both belong to the market `rents`.
 */
export type Deal = 'sale' | 'letting' | 'transfer'

export function commercial(dice: Random, id: number, kind: CommercialKind, deal: Deal, community: Community): Sketch {
  const market = deal === 'sale' ? 'sales' : 'rents'
  const { noun, worth, ...facts } = premises[kind](dice, market)
  // Only shops and parking spaces lie in the given community. The other kinds ignore it and get a
  // spot in a random quarter, so their title starts with the region instead.
  const spot = kind === 'shop' || kind === 'parking' ? inCommunity(community) : spotIn(dice, dice.pick(quarters))
  const where = 'community_title' in spot ? spot.community_title : placeOf(spot.region)?.title
  const draw = dice.pick(DRAWS[kind])
  // The whole price in yuan, from which the sale price and the monthly rent both derive. A shop of
  // 64 at 30,000 is worth 1,920,000: `zj` is 192, the rent 6,000 and the transfer fee 4.
  const value = worth * facts.mj
  const zj = Math.round(value / 10_000)
  // Parking spaces need the finer step, since their rents lie between 300 and 750.
  const rent = roundTo(value / 320, kind === 'parking' ? 10 : 100)
  // The offset keeps a sale and a rental with the same id from starting at the same picture
  // number. Ids are four apart because a gallery has up to four pictures.
  const tujis = gallery(kind, id * 4 + (market === 'sales' ? 10_000 : 0), dice.int(2, 4))

  // `zj` changes its unit with the deal: ten-thousands of yuan for a sale, yuan per month
  // otherwise. The sale's `dj` is worked out from the rounded `zj`, so that the two agree on the
  // page: 13 at 8,100 gives 11 and then 8,462.
  const terms: Partial<Listing> =
    deal === 'sale'
      ? {
          zj,
          dj: Math.round((zj * 10_000) / facts.mj),
          expected_rent: rent,
          hxmd: `${draw}，产权清晰，自用或出租都合适。`,
        }
      : {
          zj: rent,
          zj_unit: keyOf('zj_unit', '元/月'),
          fkfs: anyKey(dice, 'rent_fkfs'),
          qzq: dice.pick([6, 12, 24]),
          mzq: id % 3,
          fyld: `${draw}，签约后即可使用。`,
          flow_type: deal === 'letting' ? 'flow_type_chuzu' : 'flow_type_zhuanrang',
          ...(deal === 'transfer' && { transfer_fee: Math.ceil(rent / 1500), residue_rent_time: dice.int(8, 36) }),
        }
  // Later spreads win, so the terms and the fields below them take precedence over the facts.
  return {
    ...facts,
    ...spot,
    ...terms,
    title: `${where} ${noun}${deal === 'transfer' ? '转让' : ''} ${draw}`,
    cate_type: commercialKeys[kind][market],
    feature:
      kind === 'office' || kind === 'shop'
        ? someKeys(dice, `business_${deal === 'sale' ? 'sale' : 'rent'}_feature`, 1)
        : [],
    thumb: tujis[0]?.thumb,
    tujis,
    content: paragraphs(`位于${spot.address}，${draw}，交通便利。`, '手续齐全，价格可谈，欢迎来电预约实地考察。'),
  }
}
