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
  /** "loupandongtai" is a project's own news. */
  category?: string
  thumb?: string
  tujis?: Picture[]
  abstract?: string
  /** Rich text. */
  content?: string
  author?: string
  source?: string
  /** "0000-00-00 00:00:00" when it was never set. */
  publish_at?: string
  created_at?: string
  clicks?: number
  is_watermark?: Flag
  is_bookmark?: Flag
}

/** A review, a reply or the answer to a question. */
export interface CommentRecord extends Likeable {
  id: number
  content?: string
  user_id?: number
  user?: PersonRecord
  object_type?: string
  object_id?: number
  /** The comment that it answers; 0 if it stands by itself. */
  pid?: Numeric
  /** What it is about; only on a comment that was asked for by itself. */
  object?: Link
  publish_at?: string
  created_at?: string
  avg_score?: Numeric
  tujis?: Picture[]
  sub_comments?: CommentRecord[]
  sub_comments_count?: number
  /** 1 once it has been reviewed. */
  checked?: Numeric
  /** Its author advises on the project. */
  in_houses?: boolean
  /** Of the browser that it was written in; for staff only. */
  user_agent?: string
}

/** How a project, a community or a shop was rated. A shop has three of the five scores. */
export interface CommentSummaryRecord extends Counts<'average_score' | `score${1 | 2 | 3 | 4 | 5}`> {
  num_comment?: number
  /** How many reviews carry each tag. */
  tag?: Tally[]
}

export interface QuestionRecord {
  id: number
  title: string
  user_id?: number
  user?: PersonRecord
  category_title?: string
  created_at?: string
  /** Featured. */
  is_top?: Flag
  answers_count?: number
  best_answer?: CommentRecord
  /** The one answer with the most likes. */
  like_answers?: CommentRecord
  /** On a shop's page: its owner's answers. */
  my_answers?: CommentRecord[]
}

/** How many posts there are of each kind: "all", "is_video", "is_image". */
export type MomentCounts = Record<string, { title: string; count: Numeric }>

/** A post of an adviser or a broker, also called a trend. */
export interface MomentRecord extends Likeable {
  id: number
  content?: string
  publish_at?: string
  created_at?: string
  source?: string
  user_id?: number
  user?: PersonRecord
  /** The viewer follows the author. */
  is_bookmark?: Flag
  tags_title?: string
  tags_color?: string
  tujis?: Picture[]
  video?: string
  comments_count?: number
  /** 1 once it has been reviewed. */
  checked?: Numeric

  house_type_id?: number
  house_type?: HouseTypeRecord
  house_id?: number
  house?: HouseRecord
  community_id?: number
  community?: CommunityRecord
  /** A listing, where `object_type` is "sales" or "rents". */
  object_type?: string
  object_id?: number
  object?: SaleRecord & RentRecord
}

/** A background of the poster centre. */
export interface PosterRecord {
  url: string
  title?: string
}

/** The settings group "poster". Sizes are in the poster's own pixels. */
export interface PosterSettings {
  /** A wider background is scaled down to it. */
  poster_width?: Numeric
  /** The side of the QR code. */
  poster_qrcode?: Numeric
  /** 1: the band lies over the foot of the background, in `poster_color`; else it is added below. */
  poster_fixed?: Numeric
  poster_color?: string
  /** The logo in the band. */
  poster_image?: string
  /** The account types that get their own card instead. */
  poster_account?: string[]
}
