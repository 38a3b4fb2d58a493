/** The types of listings that users can publish in each market. */
import type { ListingType, ManagedListingRecord } from '@/api/records/listing'
import type { FormName } from '@/forms'
import type { IconName } from '@/icons'
import { useUsersStore } from '@/store'
import type { Market } from '@/utils/market'

interface Kind {
  title: string
  /** The name in the description, if it is not the title. */
  subject?: string
  icon: IconName
  form: FormName
  /** The key that the user's admin menu must contain. */
  menuKey: string
  /** The `cate_type` of the listings. Missing for homes, because they have several. */
  category?: string
  transfer?: boolean
}

/** The first type of each market must be homes. */
// oxfmt-ignore
const kinds: Record<ListingType, [Kind, ...Kind[]]> = {
  sales: [
    { title: '住宅出售', icon: 'iconwodefangyuan', form: 'sale', menuKey: 'saleList', subject: '二手房出售' },
    { title: '商铺出售', icon: 'iconshangpu', form: 'sale_shop', menuKey: 'businessSaleShopList', category: 'sale_sp' },
    { title: '写字楼出售', icon: 'iconxiezilou', form: 'sale_office', menuKey: 'businessSaleOfficeList', category: 'sale_xzl' },
    { title: '车位出售', icon: 'icongongxiangchewei', form: 'sale_park', menuKey: 'businessSaleParkList', category: 'sale_park' },
    { title: '土地出售', icon: 'icontudi', form: 'sale_land', menuKey: 'businessSaleLandList', category: 'sale_tudi' },
    { title: '仓库出售', icon: 'iconcangku', form: 'sale_store', menuKey: 'businessSaleStoreList', category: 'sale_store' },
    { title: '厂房出售', icon: 'iconchangfang', form: 'sale_plant', menuKey: 'businessSalePlantList', category: 'sale_plant' },
  ],
  rents: [
    { title: '住宅出租', icon: 'iconwodechuzu', form: 'rent', menuKey: 'rentList', subject: '二手房出租' },
    { title: '商铺出租', icon: 'iconshangpu', form: 'rent_shop', menuKey: 'businessRentShopList', category: 'rent_shangpu' },
    { title: '生意转让', icon: 'iconshengyizhuanrang', form: 'transfer_shop', menuKey: 'businessTransferShopList', category: 'rent_shangpu', transfer: true },
    { title: '写字楼出租', icon: 'iconxiezilou', form: 'rent_office', menuKey: 'businessRentOfficeList', category: 'rent_xiezilou' },
    { title: '车位出租', icon: 'icongongxiangchewei', form: 'rent_park', menuKey: 'businessRentParkList', category: 'rent_park' },
    { title: '车位转让', icon: 'icongongxiangchewei', form: 'transfer_park', menuKey: 'businessTransferParkList', category: 'rent_park', transfer: true },
    { title: '土地出租', icon: 'icontudi', form: 'rent_land', menuKey: 'businessRentLandList', category: 'rent_tudi' },
    { title: '土地转让', icon: 'icontudizhuanrang', form: 'transfer_land', menuKey: 'businessTransferLandList', category: 'rent_tudi', transfer: true },
    { title: '仓库出租', icon: 'iconcangku', form: 'rent_store', menuKey: 'businessRentStoreList', category: 'rent_store' },
    { title: '厂房出租', icon: 'iconchangfang', form: 'rent_plant', menuKey: 'businessRentPlantList', category: 'rent_plant' },
  ],
}

/** Returns the forms of a market. The first one is for homes. */
export const formsOf = ({ object_type }: Market): [FormName, ...FormName[]] => {
  const [homes, ...others] = kinds[object_type]
  return [homes.form, ...others.map(({ form }) => form)]
}

/** Returns the types of listings that the user may publish. */
export const allowedKinds = ({ object_type }: Market) =>
  kinds[object_type].filter(({ menuKey }) => useUsersStore().getMenuKeyArr.includes(menuKey))

/** Returns the form to edit a listing. Transfers have the same category as rentals, but their own form. */
export function editFormOf(market: Market, row: Pick<ManagedListingRecord, 'cate_type' | 'flow_type'>): FormName {
  const fitting = kinds[market.object_type].filter(({ category }) => category && category === row.cate_type)
  const transfer = row.flow_type === 'flow_type_zhuanrang' ? fitting.find((kind) => kind.transfer) : undefined
  return (transfer ?? fitting[0])?.form ?? formsOf(market)[0]
}
