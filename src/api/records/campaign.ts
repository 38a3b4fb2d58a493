import type { Flag, Numeric } from '../types'
import type { HouseOfferLists, HouseRecord } from './house'

/** The title, the text and the picture that represent a campaign when a user shares it. */
export interface CampaignShare {
  share_title?: string
  share_desc?: string
  share_icon?: string
}

/** A new-home project on a landing page. If it has its own share texts, they replace those of the landing page. */
export interface TopicBindRecord extends CampaignShare {
  object_id: number
  object?: HouseRecord
  /** The id of the other project, if the landing page compares this project with another one. */
  relate_id?: number
  relate?: HouseRecord
  /** A large picture of the project. It replaces the thumbnail if the landing page has the `show_type` "image". */
  show_image?: string
}

/** A landing page that promotes one or more new-home projects. The server calls it a topic. */
export interface TopicRecord extends CampaignShare {
  id: number
  title?: string
  /**
   * The layout of the landing page: "house_more" for discounts, "house_db" for a comparison of two projects, "house_jr"
   * for a festival, "house_sp" for a video, "house_tg" for a promotion.
   */
  category?: string
  object_type?: string
  /** The picture on a project's page that opens this landing page when the visitor taps it. */
  button_image?: string
  /**
   * 1 if all visitors of the landing page see the same project (see `object`). Otherwise, most layouts show the project
   * from whose page the visitor has come (see `binds`). The field's name is misleading.
   */
  is_public?: Flag
  /**
   * If the landing page shows the same new-home project to all visitors (`is_public` is 1), this is the project. It is
   * either a `HouseRecord`, or a `TopicBindRecord` that contains the `HouseRecord`.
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
  /**
   * Only for landing pages with a list of projects (the layout "house_more"). This is what the list shows below each
   * project: its advisers, its current offers, or a booking form.
   */
  relate_message?: 'adviser' | 'activity' | 'form'
  activity_type?: (keyof HouseOfferLists)[]
  /**
   * Only for landing pages with a list of projects (the layout "house_more") and a booking form for each project. If
   * this is 1, the forms are always visible. Otherwise, a button below each project opens its form.
   */
  is_display?: Flag
  /** "image" to show each project as one large picture. Only for a landing page with the layout "house_more". */
  show_type?: string
}

export interface CampaignPrize {
  id: number
  title?: string
  desc?: string
  thumb?: string
  /** Whether this is not a real prize, but stands for "no prize" on the wheel or the grid of a lottery. */
  is_default?: Flag
}

/** A lottery campaign, in which users win prizes on a wheel of fortune or a grid of prizes. */
export interface LotteryRecord extends CampaignShare {
  id: number
  title?: string
  /** The game in which users win the prizes: 1 is a wheel of fortune, 2 is a grid of prizes. */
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
  /**
   * The number of lottery draws that a user gets for a visit to the lottery's page. The server calls this page a mini
   * program ("minapp").
   */
  visit_minapp_award_times?: Numeric
  /** The number of lottery draws that a user gets for sending the booking form on the lottery's page. */
  appointment_award_times?: Numeric
  /**
   * The number of lottery draws that a user gets each time `team_award_limit` friends have helped them. A friend helps
   * by tapping a button on the lottery's page, which the user has shared.
   */
  team_award_times?: Numeric
  /** The number of friends who must help a user before the user gets `team_award_times` more lottery draws. */
  team_award_limit?: Numeric
  redeem_desc?: string
  /**
   * When the winner can collect a prize. 1 means from `redeem_term_start_time` to `redeem_term_end_time`, 2 means
   * within `redeem_available_days` days after the win.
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

/**
 * A friend who has helped a user, either to get lottery draws or to open a red envelope (a campaign that gives away
 * money).
 */
export interface HelperRecord {
  id?: number
  user?: { avatar?: string; nickname?: string }
  /** The number of points that this friend has given to the user, who needs points to open a red envelope. */
  team_helped?: Numeric
}

/**
 * A red envelope: a campaign that gives money to users. To open the envelope, a user needs a passphrase, or points from
 * friends, or both. A friend gives points by tapping a button on a page that the user has shared.
 */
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
  /**
   * What a user needs to open the red envelope and get its money: 1 is a passphrase, 2 is points, 3 is both. To get
   * points, the user shares a link to the envelope's page. Friends open this page and give points by tapping a button.
   */
  envelope_type?: Numeric
  /** The number of points that a user must get from friends to open the red envelope. */
  team_help_count?: Numeric
  /**
   * The number of points that friends have already given to the logged-in user. With `team_help_count` points, the user
   * can open the red envelope.
   */
  team_helped?: Numeric
  /**
   * The points of the user who has shared the link to this red envelope. This user gets the points from friends, and
   * can open the envelope with `team_help_count` points.
   */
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

/** A plugin (an optional part of the site) that has pages for members, such as the coins game. */
export interface MemberPluginRecord {
  name: string
  package_info?: { title?: string }
}

/**
 * An entry in the menu of a plugin, which is an optional part of the site, such as the coins game. The entry's `key` is
 * the name of the route that opens when the user taps the entry.
 */
export interface PluginMenuRecord {
  key: string
  title?: string
}
