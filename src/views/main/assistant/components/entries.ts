/*
 * Lays out a sharing menu as data: titled sections that hold entries. An entry leads to a picker,
 * to a named page or, with neither, to the user's shop. A `group` can stand on a section as well
 * as on an entry. The lists `agent` and `both` are shared, so a change to one affects each place
 * that uses it.
 */
import type { AccountTypeKey } from '@/api/records/user'
import type { IconName } from '@/icons'
import type { RouteName } from '@/runtime'
import type { PickerType } from './pickers'

export interface Entry {
  title: string
  icon: IconName
  /** The account types that see the entry; by default all. */
  group?: AccountTypeKey[]
  /** The picker that a tap opens. Otherwise it opens the page `name` or, without one, the user's shop. */
  picker?: PickerType
  name?: RouteName
}

const agent: AccountTypeKey[] = ['agent']
const both: AccountTypeKey[] = ['agent', 'adviser']

/**
 * The picker keys `sale` and `sales` are different lists: the first is filtered by the user's id,
 * the second comes from the favourites. The same holds for `rent` and `rents`. In 收藏分享 the group
 * stands on the section, and its entries carry none of their own.
 */
export const sections: { title: string; group?: AccountTypeKey[]; entries: Entry[] }[] = [
  {
    title: '我的分享',
    entries: [
      { title: '我的二手房', icon: 'iconwodefangyuan', group: agent, picker: 'sale' },
      { title: '我的出租', icon: 'iconwodechuzu', group: agent, picker: 'rent' },
      { title: '入驻楼盘', icon: 'iconzhaozufang1', group: ['adviser'], picker: 'house' },
      { title: '我的店铺', icon: 'iconmaixinfang' },
      { title: '个人海报', icon: 'iconhaibao_fff', name: 'posterList' },
      { title: '荐房单', icon: 'icontuijianfangyuan', group: agent, name: 'mainSubjectList' },
    ],
  },
  {
    title: '网站分享',
    entries: [
      { title: '分享早报', icon: 'iconfangchanbaike', group: both, name: 'housesNewsPaper' },
      { title: '分享土拍', icon: 'icontudichaxun', group: both, name: 'housesLandList' },
      { title: '分享二手房', icon: 'iconwodefangyuan', group: agent, name: 'saleList' },
      { title: '分享出租', icon: 'iconwodechuzu', group: agent, name: 'rentList' },
      { title: '分享文章', icon: 'iconwodebaobei', group: both, name: 'housesNewsList' },
      { title: '分享预售证', icon: 'iconwodechengjiao', group: both, name: 'housesCertificateList' },
    ],
  },
  {
    title: '收藏分享',
    group: agent,
    entries: [
      { title: '二手房收藏', icon: 'iconshoucangjilu', picker: 'sales' },
      { title: '出租收藏', icon: 'iconshoucangjilu', picker: 'rents' },
    ],
  },
  { title: '分享统计', entries: [{ title: '分享统计', icon: 'icongongsidongtai', name: 'mainShareList' }] },
]
