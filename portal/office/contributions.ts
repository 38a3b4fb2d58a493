/** Content that professionals add in the back office. */
import type { CommunityApplyRecord } from '@/api/records/broker'
import { cases } from '../city/cases'
import { communities } from '../city/communities'
import { isOnOffer, markets } from '../city/listings'
import { gallery, keyOf, paragraphs, picture } from '../city/sketching'
import { accounts } from '../city/users'
import { atWork, table } from '../core'

/**
 * Builds the starting rows of three tables: applications about communities, company news and
 * recommendation sheets. Their row types share one base of id, owner, title and creation time.
 * Applications take titles from the communities table and sheets pick from the listings on offer,
 * both through the `db` passed in, so their content follows those tables. The news needs only a
 * constant list.
 */
interface Contribution {
  id: number
  user_id: number
  title: string
  created_at: string
}

/** An application to add a community, or photos or a floor plan of one. */
export interface CommunityApplication
  extends Contribution, Omit<CommunityApplyRecord, keyof Contribution | 'object_id'> {
  /** Missing while the application is pending. */
  object_id?: number | null
  region?: string
  cate_type?: string
}

export interface CompanyNews extends Contribution {
  category: string
  thumb?: string
  content: string
  checked: number
}

/** A recommendation sheet: a broker's page with selected listings. */
export interface Sheet extends Contribution {
  object_type: 'sales' | 'rents'
  /**
   * Listing ids as strings, all from the market that `object_type` names, since an id alone does
   * not tell sales from rents.
   */
  object_id: string[]
  share_desc: string
  share_icon: string
  checked: number
  clicks: number
}

export const communityApplications = table<CommunityApplication>('Apply', (db) => {
  const community = { community_id: 1, community_title: communities.get(db, 1).title }
  // Approval is kept for each photo, so one application can mix both states: the one for community
  // 3 has photo 3 with `checked` 1 and photo 4 with 0.
  const photo = (number: number, title: string, checked: number, description = '') => ({
    uid: String(number),
    image_url: picture('room', number),
    title,
    description,
    type: keyOf('photos', '实景图'),
    sort: 0,
    checked,
  })
  const photos = { ...community, object_type: 'photos', title: '' } as const
  const plan = {
    ...community,
    object_type: 'house_types',
    cate_type: keyOf('cate_type', '住宅'),
    ting: '2',
    wei: '2',
    chu: '1',
    yangtai: '1',
  } as const
  // The first three have no `object_id` and so are pending; the last three carry 2, 3 and 4.
  const applications: Omit<CommunityApplication, 'id' | 'user_id' | 'created_at'>[] = [
    { object_type: 'communities', title: '江湾雅苑', region: '101', address: '江畔望江路88号' },
    { ...photos, data: [photo(1, '样板间主卧', 0, '去年翻新'), photo(2, '样板间厨房', 0)] },
    { ...plan, title: 'B2 通透三房', shi: '3', mj: 108, dj: 23500, tujis: gallery('plan', 1, 3) },
    { object_type: 'communities', object_id: 2, title: communities.get(db, 2).title, region: '101' },
    { ...photos, object_id: 3, data: [photo(3, '临江客厅', 1), photo(4, '朝南次卧', 0)] },
    { ...plan, object_id: 4, title: 'A1 紧凑两房', shi: '2', tujis: gallery('plan', 4, 1) },
  ]
  // Ids count down from the length of the list: with six entries the first gets 6 and the last 1.
  // Appending an entry therefore raises the id of every earlier one.
  return applications.map((application, at) => ({
    ...application,
    id: applications.length - at,
    user_id: accounts.agent.id,
    created_at: atWork(at * 3 + 2, at),
    updated_at: atWork(at * 3 + 1, at + 3),
  }))
})

/**
 * An entry without `checked` counts as 1; the explicit 0 survives because a default replaces only
 * undefined.
 */
const COMPANY_NEWS: [agency: number, title: string, lead: string, checked?: number][] = [
  [accounts.agency.id, '江畔新城门店开业，欢迎邻居来坐坐', '新门店就在地铁口旁，提供免费的房屋估价、打印和雨伞借用。'],
  [32, '本月带看量再创新高', '小三房依然最受欢迎，从挂牌到成交平均用时四十二天。'],
  [accounts.agency.id, '真房源承诺：假一赔百', '每一套房源都经过实地核验，价格、图片和在售状态如有不实，欢迎监督。'],
  [accounts.agency.id, '周末购房讲堂开始报名', '资深经纪人为您讲解贷款、税费和签约时要留意的事项。'],
  [accounts.agency.id, '春节期间门店值班安排', '除夕至初三各门店轮流值班，看房请提前一天预约。', 0],
  [accounts.admin.id, '经纪公司年度评选开始报名', '入驻满一年的门店都可以参加，结果将在本站公布。'],
]

export const companyNews = table<CompanyNews>('NewsCompany', () =>
  COMPANY_NEWS.map(([user_id, title, lead, checked = 1], index) => {
    // The same picture serves as the thumbnail and inside the HTML of the content, so it is
    // computed once.
    const thumb = picture('house', 900 + index)
    return {
      id: index + 1,
      user_id,
      title,
      thumb,
      category: 'gongsidongtai',
      content: paragraphs(lead, `<img src="${thumb}">`, '门店每天 9:00 至 21:00 营业，也可以在线联系我们的经纪人。'),
      checked,
      created_at: atWork(2 + index * 9, index),
    }
  }),
)

export const sheets = table<Sheet>('SubjectPage', (db) => {
  function sheet(id: number, title: string, object_type: Sheet['object_type'], count: number): Sheet {
    const user_id = accounts.agent.id
    // Only the agent's own listings on offer qualify. `slice` does not pad, so a sheet holds fewer
    // than `count` ids if the agent offers fewer.
    const own = markets[object_type].all(db).filter((listing) => listing.user_id === user_id && isOnOffer(listing))
    return {
      id,
      user_id,
      title,
      object_type,
      object_id: own.slice(0, count).map((listing) => String(listing.id)),
      share_desc: '每一套都实地看过，随时可以约看',
      share_icon: picture('room', 900 + id),
      checked: 1,
      clicks: count * 7,
      created_at: atWork(id * 3, id),
    }
  }
  // The overrides must follow the spread to win. With `user_id` 0 the last sheet has no broker,
  // yet its listings are still the agent's.
  return [
    sheet(cases.sheet.sixHomes, '为周女士精选的六套好房', 'sales', 6),
    sheet(cases.sheet.rentals, '拎包入住的出租房', 'rents', 3),
    { ...sheet(cases.sheet.unapproved, '上个月的急售房源', 'sales', 2), checked: 0 },
    { ...sheet(cases.sheet.withoutBroker, '本周编辑推荐', 'sales', 3), user_id: 0 },
  ]
})
