import type { Flag, Numeric } from '../types'
import type { HouseOfferLists, HouseRecord } from './house'

/** The title, the text and the picture that represent a campaign when a user shares it. */
export interface CampaignShare {
  share_title?: string
  share_desc?: string
  share_icon?: string
}

/** A new-home project on a landing page. Its own share texts replace those of the landing page. */
export interface TopicBindRecord extends CampaignShare {
  object_id: number
  object?: HouseRecord
  /** The id of the project with which the landing page compares this one. */
  relate_id?: number
  relate?: HouseRecord
  /** A large picture of the project. It replaces the thumbnail if the landing page has the `show_type` "image". */
  show_image?: string
}

/** A landing page that promotes one or more new-home projects. The server calls it a topic. */
export interface TopicRecord extends CampaignShare {
  id: number
  title?: string
  /** The layout, such as "house_more" (a list of projects) or "house_db" (a comparison of two projects). */
  category?: string
  object_type?: string
  /** The picture on a project's page that opens this landing page when the visitor taps it. */
  button_image?: string
  /** Whether all visitors see the same project. If not, they see the project from whose page they have come. */
  is_public?: Flag
  /** The project that all visitors see if `is_public` is 1. */
  object?: Partial<HouseRecord> & Partial<TopicBindRecord>
  binds?: TopicBindRecord[]
  clicks?: Numeric
  virtual_clicks?: Numeric
  banner?: string
  background_image?: string
  background_color?: string
  /** The text of the landing page, as HTML. */
  content?: string
  is_default_agree?: Flag
  is_fix_button?: Flag
  is_show_bottom?: Flag
  /** What the layout "house_more" (a list of projects) shows below each project: advisers, offers or a booking form. */
  relate_message?: 'adviser' | 'activity' | 'form'
  activity_type?: (keyof HouseOfferLists)[]
  /** If `relate_message` is "form": 1 shows a booking form below each project, 0 a button that opens the form. */
  is_display?: Flag
  /** If this is "image", the layout "house_more" (a list of projects) shows each project as one large picture. */
  show_type?: string
}

export interface CampaignPrize {
  id: number
  title?: string
  desc?: string
  thumb?: string
  /** Whether this is not a prize, but stands for "no prize" on the wheel or the grid of a lottery. */
  is_default?: Flag
}

/** A lottery campaign: users draw prizes on a wheel or a grid. Friends can help a user to get more draws. */
export interface LotteryRecord extends CampaignShare {
  id: number
  title?: string
  /** 1 is a wheel of fortune, 2 is a grid of prizes. */
  lottery_type?: Numeric
  /** The prizes, in the order in which they appear on the wheel or the grid. */
  prizes?: CampaignPrize[]
  end_time?: string
  banner_img?: string
  background_img?: string
  turnplate_background_img?: string
  background_color?: string
  section_border_color?: string
  section_background_color?: string
  virtual_enrolls?: Numeric
  clicks?: Numeric
  clients?: Numeric
  activity_desc?: string
  /** The number of draws that a user gets for visiting the lottery's page. */
  visit_minapp_award_times?: Numeric
  /** The number of draws that a user gets for sending the booking form on the lottery's page. */
  appointment_award_times?: Numeric
  /** The number of draws that a user gets each time `team_award_limit` friends have helped them. */
  team_award_times?: Numeric
  /** The number of friends who must help a user, so that the user gets `team_award_times` more draws. */
  team_award_limit?: Numeric
  redeem_desc?: string
  /**
   * When winners can collect a prize: 1 is between two dates, 2 is within `redeem_available_days` days after the win.
   */
  redeem_term_type?: Numeric
  redeem_term_start_time?: string
  redeem_term_end_time?: string
  redeem_available_days?: Numeric
  redeem_address?: string
  redeem_tel?: string
}

export interface WinnerRecord {
  /** The user who has won the prize. The server masks a part of the phone number. */
  user?: { phone?: string }
  prize_title?: string
}

/** A friend who has helped a user in a lottery, or to open a red envelope (a campaign that gives away money). */
export interface HelperRecord {
  id?: number
  user?: { avatar?: string; nickname?: string }
  /** The number of points that this friend has given to the user. Some red envelopes only open with enough points. */
  team_helped?: Numeric
}

/** A red envelope: a campaign that gives money to users. Some only open after friends have given the user points. */
export interface EnvelopeRecord extends CampaignShare {
  id: number
  title?: string
  /** The picture on the floating button that opens this campaign from the page of a new-home project. */
  thumb?: string
  banner?: string
  /** The rules of the campaign, as HTML. */
  desc?: string
  start_time?: string
  end_time?: string
  joiner_count?: Numeric
  virtual_joins?: Numeric
  picker_count?: Numeric
  picked_amount?: Numeric
  /** What a user needs to open the red envelope: 1 is a passphrase, 2 is points from friends, 3 is both. */
  envelope_type?: Numeric
  /** The number of points that a user needs to open the red envelope. */
  team_help_count?: Numeric
  /** The number of points that the logged-in user has got from friends. */
  team_helped?: Numeric
  /** The number of points that the sharer has got from friends. The sharer is the user whose link opened the page. */
  share_team_helped?: Numeric
  /** The background colour of the poster with which users share this campaign. */
  background_color?: string
  prizes?: CampaignPrize[]
}

/** A red envelope that a user has opened, and the money in it. */
export interface OpenedEnvelopeRecord {
  id?: number
  user?: { id: number; avatar?: string; nickname?: string }
  envelope_amount?: Numeric
  created_at?: string
  /** 0 until the user has collected the money from the red envelope. */
  envelope_status?: Numeric
  envelope_status_title?: string
}

/** A plugin that has pages for members. Plugins are optional parts of the site, such as the coins game. */
export interface MemberPluginRecord {
  name: string
  package_info?: { title?: string }
}

/** An entry in the menu of a plugin. Plugins are optional parts of the site, such as the coins game. */
export interface PluginMenuRecord {
  /** The name of the route that the entry opens. */
  key: string
  title?: string
}
