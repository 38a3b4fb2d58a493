import type { Flag, Numeric } from '../types'
import type { HouseOfferLists, HouseRecord } from './house'

/** The title, the text and the picture with which a campaign is shared. */
export interface CampaignShare {
  share_title?: string
  share_desc?: string
  share_icon?: string
}

/** A project on a landing page (a "topic"). Its share texts take precedence over those of the page. */
export interface TopicBindRecord extends CampaignShare {
  object_id: number
  object?: HouseRecord
  /** The id of the second project, if the landing page compares two projects. */
  relate_id?: number
  relate?: HouseRecord
  /** The picture that replaces the project's thumbnail if the landing page shows its projects as large pictures. */
  show_image?: string
}

/** A landing page that promotes one or more projects. The server calls it a topic. */
export interface TopicRecord extends CampaignShare {
  id: number
  title?: string
  /**
   * The page layout: "house_more" for discounts, "house_db" for a comparison of two projects, "house_jr" for a
   * festival, "house_sp" for a video, "house_tg" for a promotion.
   */
  category?: string
  object_type?: string
  /** The picture on a project's page that opens this landing page. */
  button_image?: string
  /**
   * 1 if the landing page always shows the project in `object`. Otherwise, most layouts show the project from whose
   * page the visitor comes. That project is then one of the `binds`.
   */
  is_public?: Flag
  /**
   * The project that the landing page shows if `is_public` is 1. This is either the record of the project, or a
   * `TopicBindRecord` that contains the record.
   */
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
  /** What the discounts layout shows below each project: its advisers, its current offers, or a booking form. */
  relate_message?: 'adviser' | 'activity' | 'form'
  activity_type?: (keyof HouseOfferLists)[]
  /** Whether the booking form is always visible. Otherwise the visitor opens it with a button. */
  is_display?: Flag
  /** With "image", the discounts layout shows each project as one large picture. */
  show_type?: string
}

export interface CampaignPrize {
  id: number
  title?: string
  desc?: string
  thumb?: string
  /** Whether this entry of the prize list means "no prize". */
  is_default?: Flag
}

/** A lottery campaign, in which users win prizes on a wheel or a grid. */
export interface LotteryRecord extends CampaignShare {
  id: number
  title?: string
  /** The game that draws the prize: 1 is a wheel, 2 is a grid. */
  lottery_type?: Numeric
  /** The prizes, in the order in which the wheel or the grid shows them. */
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
  /** The number of lottery draws that a user gets for visiting the page. */
  visit_minapp_award_times?: Numeric
  /** The number of lottery draws that a user gets for submitting the booking form. */
  appointment_award_times?: Numeric
  /** The number of lottery draws that a user gets each time `team_award_limit` friends have helped. */
  team_award_times?: Numeric
  /** The number of friends who must help a user before the user gets `team_award_times` lottery draws. */
  team_award_limit?: Numeric
  redeem_desc?: string
  /** When a prize can be redeemed: 1 between two dates, 2 within a number of days after the win. */
  redeem_term_type?: Numeric
  redeem_term_start_time?: string
  redeem_term_end_time?: string
  redeem_available_days?: Numeric
  redeem_address?: string
  redeem_tel?: string
}

export interface WinnerRecord {
  /** The winner. The server masks a part of the phone number. */
  user?: { phone?: string }
  prize_title?: string
}

/** A friend who has helped the user, either to get lottery draws or to open a red envelope. */
export interface HelperRecord {
  id?: number
  user?: { avatar?: string; nickname?: string }
  /** The number of points that this friend has given the user. Points are needed to open a red envelope. */
  team_helped?: Numeric
}

/**
 * A red envelope: a campaign that gives away money. To open the envelope, a user needs a passphrase, or points that
 * friends give by tapping a button, or both.
 */
export interface EnvelopeRecord extends CampaignShare {
  id: number
  title?: string
  /** The picture of the floating button that opens the campaign from a project's page. */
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
  /** What a user needs to open the red envelope: 1 the passphrase, 2 enough points from friends, 3 both. */
  envelope_type?: Numeric
  /** The number of points from friends that a user needs to open the red envelope. */
  team_help_count?: Numeric
  /** The number of points that the current user has received from friends. */
  team_helped?: Numeric
  /** The number of points that the user who shared the page has received from friends. */
  share_team_helped?: Numeric
  /** The background colour of the campaign's poster. */
  background_color?: string
  prizes?: CampaignPrize[]
}

/** A red envelope that a user has opened. */
export interface OpenedEnvelopeRecord {
  id?: number
  user?: { id: number; avatar?: string; nickname?: string }
  envelope_amount?: Numeric
  created_at?: string
  /** 0 until the user has collected the money from the red envelope. */
  envelope_status?: Numeric
  envelope_status_title?: string
}

/** A plugin with pages for members, such as the coins game. */
export interface MemberPluginRecord {
  name: string
  package_info?: { title?: string }
}

/** An entry in the menu of a plugin. Its `key` is the name of the route that it opens. */
export interface PluginMenuRecord {
  key: string
  title?: string
}
