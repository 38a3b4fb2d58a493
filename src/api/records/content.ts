import type { Flag, Numeric } from '../types'
import type { CommunityRecord } from './community'
import type { HouseRecord, HouseTypeRecord } from './house'
import type { RentRecord, SaleRecord } from './listing'
import type { Counts, Likeable, Link, Picture, ShareTexts, Tally } from './parts'
import type { PersonRecord } from './person'

/** An article in the news section, or a guide for home buyers. */
export interface NewsRecord extends Likeable, ShareTexts {
  id: number
  title: string
  /** The key of the article's category. For example, "loupandongtai" is news about a new-home project. */
  category?: string
  thumb?: string
  tujis?: Picture[]
  abstract?: string
  /** The text of the article, as HTML. */
  content?: string
  author?: string
  source?: string
  /** The time at which the article was published. "0000-00-00 00:00:00" means that this time was never set. */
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
  /** The id of the comment to which this one replies. It is 0 if this comment is not a reply. */
  pid?: Numeric
  /**
   * The project, community or shop that the comment is about. In a list of comments, it is only present if the request
   * has the parameter `load_object`.
   */
  object?: Link
  publish_at?: string
  created_at?: string
  avg_score?: Numeric
  tujis?: Picture[]
  sub_comments?: CommentRecord[]
  sub_comments_count?: number
  /** 1 if a moderator has approved the comment. */
  checked?: Numeric
  /** Whether the author of the comment is an adviser of the new-home project that the comment is about. */
  in_houses?: boolean
  /** The user agent of the browser or phone with which the comment was written. Only the site's staff see it. */
  user_agent?: string
}

/**
 * The average ratings that a project, a community or a shop has received. `average_score` is the overall rating. The
 * others are for single aspects, such as the price. A shop only has `score1` to `score3`.
 */
export interface CommentSummaryRecord extends Counts<'average_score' | `score${1 | 2 | 3 | 4 | 5}`> {
  num_comment?: number
  /**
   * The tags that reviewers can select, such as "交通方便" (good transport). `value` is the number of reviews with this
   * tag.
   */
  tag?: Tally[]
}

export interface QuestionRecord {
  id: number
  title: string
  user_id?: number
  user?: PersonRecord
  category_title?: string
  created_at?: string
  /** Whether the site features the question. The app marks such a question with an icon. */
  is_top?: Flag
  answers_count?: number
  best_answer?: CommentRecord
  /** The answer with the most likes. Despite the plural name, this is a single answer. */
  like_answers?: CommentRecord
  /**
   * The answers that one user has given to this question. Only present in a list of the questions that this user has
   * answered, for example on the page of their shop.
   */
  my_answers?: CommentRecord[]
}

/**
 * The number of posts by type: "all" for all posts, "is_video" for posts with a video, "is_image" for posts with
 * pictures.
 */
export type MomentCounts = Record<string, { title: string; count: Numeric }>

/** A short post by an adviser or a broker, as in a social network. The server also calls it a moment or a trend. */
export interface MomentRecord extends Likeable {
  id: number
  content?: string
  publish_at?: string
  created_at?: string
  source?: string
  user_id?: number
  user?: PersonRecord
  /** Whether the logged-in user follows the author of the post. */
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
  /**
   * The type of the listing to which the post links: "sales" for a resale listing, "rents" for a rental listing. Empty
   * if the post links to no listing.
   */
  object_type?: string
  object_id?: number
  object?: SaleRecord & RentRecord
}

/** A background picture for the posters that users can create and share. The site offers several of them. */
export interface PosterRecord {
  url: string
  title?: string
}

/** The site's settings for the posters that users can create and share. All sizes are in pixels of the poster. */
export interface PosterSettings {
  /** The maximum width of the poster's background picture, in pixels. The app scales down a wider picture. */
  poster_width?: Numeric
  /** The side length of the square QR code on the poster, in pixels. */
  poster_qrcode?: Numeric
  /**
   * Every poster has a strip with a QR code. If this is 1, the strip covers the lower part of the background picture.
   * Otherwise, the app adds the strip below the picture.
   */
  poster_fixed?: Numeric
  /**
   * The colour of the strip with the QR code, such as "#ffffff". Only used if `poster_fixed` is 1. The strip then
   * covers the lower part of the poster's background picture.
   */
  poster_color?: string
  /**
   * Users can create posters and share them. A poster can show a logo next to its QR code, and this is the URL of that
   * logo. By default, it is the site's logo.
   */
  poster_image?: string
  /**
   * The account types, such as "agent" (a broker), whose posters show the user's own name and picture next to the QR
   * code. The posters of all other users show the site's logo.
   */
  poster_account?: string[]
}
