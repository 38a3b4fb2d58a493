import * as base from '../base'
import { detail, get, getBare, getBy, list } from '../endpoint'
import type { AlbumItemRecord } from '../records/album'
import type { CommunityPictureRecord } from '../records/community'
import type { CommentSummaryRecord, MomentCounts } from '../records/content'
import type { SaleRecord, SaleStatRecord } from '../records/listing'
import type { Tally } from '../records/parts'
import type { Id, Params } from '../types'

/** Resale listings, communities, schools and recommendation sheets. */
export const sale = {
  // Resale listings
  getSaleList: list<SaleRecord>('sale/list'),
  getSaleListParams: get<SaleRecord[]>('sale/list'),
  getSaleDetail: detail<SaleRecord>('sale/get'),
  getSaleDetailParams: get<SaleRecord>('sale/get'),
  getSaleStat: getBare<SaleStatRecord>('sale/stat'),

  // Communities
  getSaleXiaoquList: list('community/list'),
  getSaleXiaoquListRegion: get('community/list'),
  getSaleXiaoquDetail: detail('community/get'),
  getSaleXiaoquDetailParams: get('community/get'),
  getCommunityListType: (query: Id | Params) =>
    base.get<CommunityPictureRecord[]>(
      'community/type/list',
      typeof query === 'object' ? query : { community_id: query },
    ),
  getCommunityListPhoto: get<AlbumItemRecord[]>('community/photo/list'),
  getCommunityPhotoCount: getBy<Tally[]>('community_id', 'community/photo/count'),
  getCommunityVideoListParams: get<AlbumItemRecord[]>('community/video/list'),
  getSaleXiaoquCommentList: getBy<CommentSummaryRecord>('id', 'community/comment'),

  // Brokers' posts about a community
  getSaleXiaoquAdvider: list('agent/trend/list-by-house'),
  getXiaoquAdviserTrendParams: get('agent/trend/list-by-house'),
  getSaleXiaoquAdviserTag: get<MomentCounts>('agent/trend/stat-by-house'),

  // Schools
  getSaleSchoolList: list('around/list'),
  getSaleSchoolDetail: detail('around/get'),

  // Recommendation sheets
  getSaleSubject: getBy('id', 'subject-page/get'),
  getSaleSubjectlist: list('subject-page/list'),
}
