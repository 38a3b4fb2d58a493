/*
 * Binds each function name to an API path and a response type, mostly through the factories `get`
 * and `getBy`, so that pages need to know neither. `getBy` also takes a parameter name, such as
 * `community_id`, before the path. Several names share one path, so a changed path must be changed
 * in each of those entries. The API index spreads this object into `api` before the rental, shop
 * and main groups, so a key that one of them repeated would replace the one here.
 */
import * as base from '../base'
import { get, getBy } from '../endpoint'
import type { AlbumItemRecord } from '../records/album'
import type { CommunityPictureRecord, CommunityRecord } from '../records/community'
import type { CommentSummaryRecord, MomentCounts, MomentRecord } from '../records/content'
import type { SaleRecord, SaleStatRecord } from '../records/listing'
import type { Tally } from '../records/parts'
import type { SchoolRecord } from '../records/school'
import type { SubjectRecord } from '../records/shop'
import type { Id, Params } from '../types'

/**
 * API functions for resale listings, residential communities, schools, and the pages on which brokers recommend
 * listings to their clients.
 */
export const sale = {
  // Resale listings
  getSaleList: get<SaleRecord[]>('sale/list'),
  getSaleListParams: get<SaleRecord[]>('sale/list'),
  getSaleDetail: get<SaleRecord>('sale/get'),
  getSaleDetailParams: get<SaleRecord>('sale/get'),
  getSaleStat: get<SaleStatRecord>('sale/stat'),

  // Residential communities
  getSaleXiaoquList: get<CommunityRecord[]>('community/list'),
  getSaleXiaoquListRegion: get<CommunityRecord[]>('community/list'),
  getSaleXiaoquDetail: get<CommunityRecord>('community/get'),
  getSaleXiaoquDetailParams: get<CommunityRecord>('community/get'),
  // Takes a bare id or a whole parameter object: 12 is sent as `{ community_id: 12 }`, whereas `{
  // community_id: 12, page: 2 }` is passed on as it stands. An object must therefore name
  // `community_id` itself, because nothing adds it. `null` also counts as an object here, so it is
  // not wrapped.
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
  getSaleXiaoquAdvider: get<MomentRecord[]>('agent/trend/list-by-house'),
  getXiaoquAdviserTrendParams: get<MomentRecord[]>('agent/trend/list-by-house'),
  getSaleXiaoquAdviserTag: get<MomentCounts>('agent/trend/stat-by-house'),

  // Schools
  getSaleSchoolList: get<SchoolRecord[]>('around/list'),
  getSaleSchoolDetail: get<SchoolRecord>('around/get'),

  // Recommendation sheets: listings that a broker has selected for clients
  getSaleSubject: get<SubjectRecord>('subject-page/get'),
  getSaleSubjectlist: get<SubjectRecord[]>('subject-page/list'),
}
