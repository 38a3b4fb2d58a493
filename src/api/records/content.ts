import type { Flag, Numeric } from '../types'
import type { CommunityRecord } from './community'
import type { HouseTypeRecord, OfProject } from './house'
import type { RentRecord, SaleRecord } from './listing'
import type { Counts, Described, Likeable, Link, Picture, ShareTexts, Tally } from './parts'
import type { Owned } from './person'

/** An article in the news section, or a guide for home buyers. */
export interface NewsRecord extends Described, Likeable, ShareTexts {
  /** The key of the article's category. For example, "loupandongtai" is news about a new-home project. */
  category?: string
  /** Some servers send an empty text instead of an empty list. */
  tujis?: Picture[]
  abstract?: string
  author?: string
  source?: string
  /** When the article was published, if the server knows it. */
  publish_at?: string
  created_at?: string
  is_watermark?: Flag
  is_bookmark?: Flag
}

/** The fields of both comments and posts. */
interface Posted extends Owned, Likeable {
  id: number
  content?: string
  publish_at?: string
  created_at?: string
  /** Some servers send an empty text instead of an empty list. */
  tujis?: Picture[]
  /** 1 if a moderator has approved the comment or the post. */
  checked?: Numeric
}

/** A review, a reply to a review, or an answer to a question. */
export interface CommentRecord extends Posted {
  object_type?: string
  object_id?: number
  /** The id of the comment to which this one replies. It is 0 if this comment is not a reply. */
  pid?: Numeric
  /** The project, community or shop that the comment is about. Lists only contain it if you send `load_object`. */
  object?: Link
  avg_score?: Numeric
  sub_comments?: CommentRecord[]
  sub_comments_count?: number
  /** Whether the author is an adviser of the new-home project that the comment is about. */
  in_houses?: Flag
  /** The browser or phone with which the comment was written. Only the site's staff see it. */
  user_agent?: string
}

/** The average ratings in reviews. `score1` to `score5` are for single aspects, such as the price. */
export interface CommentSummaryRecord extends Counts<'average_score' | `score${1 | 2 | 3 | 4 | 5}`> {
  num_comment?: number
  /** The tags that reviewers can select, such as "交通方便" (good transport), with the number of reviews that have them. */
  tag?: Tally[]
}

export interface QuestionRecord extends Owned {
  id: number
  title: string
  category_title?: string
  created_at?: string
  /** Whether the site features the question. The app marks such a question with an icon. */
  is_top?: Flag
  answers_count?: number
  best_answer?: CommentRecord
  /** The answer with the most likes. Despite the plural name, this is a single answer. */
  like_answers?: CommentRecord
  /** In the list of questions that a user has answered: the answers of this user. */
  my_answers?: CommentRecord[]
}

/** The number of posts by type: "all", "is_video" (with a video) or "is_image" (with pictures). */
export type MomentCounts = Record<string, { title: string; count: Numeric }>

/** A short post by an adviser or a broker, as in a social network. The server also calls it a moment or a trend. */
export interface MomentRecord extends Posted, OfProject {
  source?: string
  /** Whether the logged-in user follows the post's author. The name is misleading: it is not about the post itself. */
  is_bookmark?: Flag
  tags_title?: string
  tags_color?: string
  video?: string
  comments_count?: number

  house_type_id?: number
  house_type?: HouseTypeRecord
  community_id?: number
  community?: CommunityRecord
  /** "sales" if the post links to a resale listing, "rents" if it links to a rental listing. Otherwise empty. */
  object_type?: string
  object_id?: number
  object?: SaleRecord & RentRecord
}

/** A background picture for the posters that users can create and share. The site offers several of them. */
export interface PosterRecord {
  url: string
  title?: string
}

/** The site's settings for the posters that users can create and share. All sizes are in pixels. */
export interface PosterSettings {
  /** The maximum width of the background picture. The app scales down a wider picture. */
  poster_width?: Numeric
  /** The side length of the QR code. */
  poster_qrcode?: Numeric
  /** 1 if the strip with the QR code covers a part of the background picture. Otherwise, it is below the picture. */
  poster_fixed?: Numeric
  /** The colour of the strip with the QR code. Only used if `poster_fixed` is 1. */
  poster_color?: string
  /** The URL of the logo next to the QR code. By default, it is the site's logo. */
  poster_image?: string
  /** The account types whose posters show the user's name and picture next to the QR code, instead of a logo. */
  poster_account?: string[]
}
