import type { Flag, Numeric } from '../types'
import type { CommunityRecord } from './community'
import type { HouseRecord, HouseTypeRecord } from './house'
import type { RentRecord, SaleRecord } from './listing'
import type { Counts, Likeable, Link, Picture, ShareTexts, Tally } from './parts'
import type { PersonRecord } from './person'

/** An article or a buying guide. */
export interface NewsRecord extends Likeable, ShareTexts {
  id: number
  title: string
  /** The key of the article's category. "loupandongtai" means news about a project. */
  category?: string
  thumb?: string
  tujis?: Picture[]
  abstract?: string
  /** The text of the article, as HTML. */
  content?: string
  author?: string
  source?: string
  /** The time of publication. "0000-00-00 00:00:00" means that it was never set. */
  publish_at?: string
  created_at?: string
  clicks?: number
  is_watermark?: Flag
  is_bookmark?: Flag
}

/** A review, a reply to a review, or an answer to a question. */
export interface CommentRecord extends Likeable {
  id: number
  content?: string
  user_id?: number
  user?: PersonRecord
  object_type?: string
  object_id?: number
  /** The id of the comment to which this one replies; 0 if it is not a reply. */
  pid?: Numeric
  /** The record that the comment is about. Lists of comments do not contain it. */
  object?: Link
  publish_at?: string
  created_at?: string
  avg_score?: Numeric
  tujis?: Picture[]
  sub_comments?: CommentRecord[]
  sub_comments_count?: number
  /** 1 if a moderator has approved the comment. */
  checked?: Numeric
  /** Whether the author is an adviser of the project that the comment is about. */
  in_houses?: boolean
  /** The browser or phone with which the comment was written. Only staff see it. */
  user_agent?: string
}

/** The average ratings of a project, a community or a shop. Only `score1` to `score3` apply to a shop. */
export interface CommentSummaryRecord extends Counts<'average_score' | `score${1 | 2 | 3 | 4 | 5}`> {
  num_comment?: number
  /** The tags of the reviews. The `value` of a tag is the number of reviews that have it. */
  tag?: Tally[]
}

export interface QuestionRecord {
  id: number
  title: string
  user_id?: number
  user?: PersonRecord
  category_title?: string
  created_at?: string
  /** Whether the site features the question. */
  is_top?: Flag
  answers_count?: number
  best_answer?: CommentRecord
  /** The answer with the most likes. Despite the name, it is a single one. */
  like_answers?: CommentRecord
  /** The answers that the owner of a shop has given. Only present on the page of that shop. */
  my_answers?: CommentRecord[]
}

/** The number of posts of each type. The keys are "all", "is_video" and "is_image". */
export type MomentCounts = Record<string, { title: string; count: Numeric }>

/** A post by an adviser or a broker. The server also calls it a moment or a trend. */
export interface MomentRecord extends Likeable {
  id: number
  content?: string
  publish_at?: string
  created_at?: string
  source?: string
  user_id?: number
  user?: PersonRecord
  /** Whether the user follows the author of the post. */
  is_bookmark?: Flag
  tags_title?: string
  tags_color?: string
  tujis?: Picture[]
  video?: string
  comments_count?: number
  /** 1 if a moderator has approved the post. */
  checked?: Numeric

  house_type_id?: number
  house_type?: HouseTypeRecord
  house_id?: number
  house?: HouseRecord
  community_id?: number
  community?: CommunityRecord
  /** The type of the listing to which the post links: "sales" or "rents". Empty without a linked listing. */
  object_type?: string
  object_id?: number
  object?: SaleRecord & RentRecord
}

/** A background picture that the site offers for posters. */
export interface PosterRecord {
  url: string
  title?: string
}

/** The site's settings for posters. Sizes are in pixels of the poster, not of the screen. */
export interface PosterSettings {
  /** The maximum width of the background picture. A wider picture is scaled down. */
  poster_width?: Numeric
  /** The width and the height of the QR code. */
  poster_qrcode?: Numeric
  /**
   * 1 if the band with the QR code covers the lower part of the background picture. Otherwise the band is added below
   * the picture.
   */
  poster_fixed?: Numeric
  /** The colour of the band if it is on the background picture. */
  poster_color?: string
  /** The logo in the band with the QR code. */
  poster_image?: string
  /** The account types whose posters show the user's name and picture instead of the site's logo. */
  poster_account?: string[]
}
