import type { Flag, Numeric } from '../types'
import type { HouseOfferLists, HouseRecord } from './house'

/** What a share of a campaign says and shows. */
export interface CampaignShare {
  share_title?: string
  share_desc?: string
  share_icon?: string
}

/** A project's part in a topic. Its share texts go before the topic's. */
export interface TopicBindRecord extends CampaignShare {
  object_id: number
  object?: HouseRecord
  /** The project that it is compared with. */
  relate_id?: number
  relate?: HouseRecord
  /** Stands for the project in a list of large pictures. */
  show_image?: string
}

/** A landing page about one project or several. */
export interface TopicRecord extends CampaignShare {
  id: number
  title?: string
  /**
   * The layout: "house_more" discounts, "house_db" comparison, "house_jr" festival, "house_sp" video, "house_tg"
   * promotion.
   */
  category?: string
  object_type?: string
  /** The picture that leads to it from a project's page. */
  button_image?: string
  /** It is about `object`, whichever project the visitor came from. */
  is_public?: Flag
  /** The project itself, or a bind of it. */
  object?: Partial<HouseRecord> & Partial<TopicBindRecord>
  binds?: TopicBindRecord[]
  clicks?: Numeric
  virtual_clicks?: Numeric
  banner?: string
  background_image?: string
  background_color?: string
  /** Rich text. */
  content?: string
  is_default_agree?: Flag
  is_fix_button?: Flag
  is_show_bottom?: Flag
  /** What the discounts layout shows under each project. */
  relate_message?: 'adviser' | 'activity' | 'form'
  activity_type?: (keyof HouseOfferLists)[]
  /** The booking form stands open, not behind a button. */
  is_display?: Flag
  /** "image": each project is one large picture. */
  show_type?: string
}

export interface CampaignPrize {
  id: number
  title?: string
  desc?: string
  thumb?: string
  /** 1 marks the blank. */
  is_default?: Flag
}

/** A lucky draw. */
export interface LotteryRecord extends CampaignShare {
  id: number
  title?: string
  /** 1 a wheel, 2 a grid. */
  lottery_type?: Numeric
  /** In the order of the board. */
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
  /** The draws that a visit, a booking and a full team of helpers earn. */
  visit_minapp_award_times?: Numeric
  appointment_award_times?: Numeric
  team_award_times?: Numeric
  /** The helpers in a team. */
  team_award_limit?: Numeric
  redeem_desc?: string
  /** 1: between two dates; 2: for some days after the win. */
  redeem_term_type?: Numeric
  redeem_term_start_time?: string
  redeem_term_end_time?: string
  redeem_available_days?: Numeric
  redeem_address?: string
  redeem_tel?: string
}

export interface WinnerRecord {
  /** The phone comes masked. */
  user?: { phone?: string }
  prize_title?: string
}

/** A friend who has helped. */
export interface HelperRecord {
  id?: number
  user?: { avatar?: string; nickname?: string }
  /** The points given towards an envelope. */
  team_helped?: Numeric
}

/** Money that is won by a passphrase or with the help of friends. */
export interface EnvelopeRecord extends CampaignShare {
  id: number
  title?: string
  /** The floating entry on a project's page. */
  thumb?: string
  banner?: string
  /** The rules, as rich text. */
  desc?: string
  start_time?: string
  end_time?: string
  joiner_count?: Numeric
  virtual_joins?: Numeric
  picker_count?: Numeric
  picked_amount?: Numeric
  /** It opens with 1 a passphrase, 2 help points, 3 both. */
  envelope_type?: Numeric
  /** The points needed, the user's, and the sharer's. */
  team_help_count?: Numeric
  team_helped?: Numeric
  share_team_helped?: Numeric
  /** For its poster. */
  background_color?: string
  prizes?: CampaignPrize[]
}

/** An envelope that somebody has opened. */
export interface OpenedEnvelopeRecord {
  id?: number
  user?: { id: number; avatar?: string; nickname?: string }
  envelope_amount?: Numeric
  created_at?: string
  /** 0 until the money is picked. */
  envelope_status?: Numeric
  envelope_status_title?: string
}

/** A plugin that serves members, and an entry of its menu, whose key is a route's name. */
export interface MemberPluginRecord {
  name: string
  package_info?: { title?: string }
}

export interface PluginMenuRecord {
  key: string
  title?: string
}
