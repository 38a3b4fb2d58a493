/** What professionals add to the site from the back office. */
import { picture } from '../city/sketching'
import { accounts } from '../city/users'
import { daysAgo, inDays, table } from '../core'

interface Contribution {
  id: number
  user_id: number
  title: string
  created_at: string
}

/** Asks the site to add a community, or photos or a floor plan to one. */
export interface CommunityApplication extends Contribution {
  object_type: string
  /** The record that was made from it; none while it is pending. */
  object_id: number | null
  region?: string
}

export interface CompanyNews extends Contribution {
  content: string
  checked: number
}

/** A broker's page of chosen listings. */
export interface Sheet extends Contribution {
  object_type: 'sales' | 'rents'
  object_id: string[]
  checked: number
  clicks: number
}

export interface VoteProject {
  id: number
  title: string
  object_type: string
  /** Entries are taken until then. */
  begin_time: string
  end_time: string
}

export interface VoteEntry extends Contribution {
  project_id: number
  object_id: number
  thumb: string
  content: string
  votes: number
}

export const communityApplications = table<CommunityApplication>('Apply')
export const companyNews = table<CompanyNews>('NewsCompany')
export const sheets = table<Sheet>('SubjectPage')

export const voteProjects = table<VoteProject>('VoteProject', () => [
  { id: 5, title: '年度人气楼盘评选', object_type: 'houses', begin_time: inDays(5), end_time: inDays(20) },
  { id: 6, title: '金牌置业顾问评选', object_type: 'advisers', begin_time: inDays(5), end_time: inDays(20) },
  { id: 7, title: '口碑经纪人评选', object_type: 'agents', begin_time: daysAgo(3), end_time: inDays(12) },
  { id: 8, title: '最美我家摄影大赛', object_type: 'custom', begin_time: daysAgo(6), end_time: inDays(9) },
])

export const voteEntries = table<VoteEntry>('VoteObject', () => {
  const { id, name } = accounts.agent
  return [
    {
      id: 1,
      user_id: id,
      object_id: id,
      project_id: 7,
      title: name,
      thumb: picture('face', id),
      content: '<p>带看过的每一套房，我都先替您看过一遍。</p>',
      votes: 128,
      created_at: daysAgo(8),
    },
    ...[
      { id: 2, title: '江边的小三房', thumb: picture('room', 830), votes: 86 },
      { id: 3, title: '阳台上的花园', thumb: '', votes: 0 },
    ].map((entry) => ({
      ...entry,
      user_id: accounts.member.id,
      object_id: 0,
      project_id: 8,
      content: '<p>花了半年，一点一点布置起来的家。</p>',
      created_at: daysAgo(7),
    })),
  ]
})
