/*
 * Serves the photos, videos and panoramas of a project or a community, as pages and as counts by
 * category. Two functions build an `Album` from the query, and the routes share `counts` and
 * `part`, which work on either kind. Panoramas can also be listed across projects when no project
 * is given.
 */
import type { AlbumItemRecord } from '@/api/records/album'
import type { Tally } from '@/api/records/parts'
import { houseOf } from '../../answers/houses'
import { communityPhotosOf, panoramasOf, photosOf, videosOf } from '../../city/albums'
import { communities } from '../../city/communities'
import { houses } from '../../city/houses'
import { paged, type Context, type Endpoints, type Handler } from '../../core'
import { optionsOf } from '../../settings/categories'

interface Album {
  photos: AlbumItemRecord[]
  videos: AlbumItemRecord[]
  /**
   * Absent for communities: `counts` then leaves out the VR entry, while an empty list would show
   * it with 0.
   */
  panoramas?: AlbumItemRecord[]
}

function projectAlbum(context: Context): Album {
  const house = houses.get(context, context.query.house_id)
  return { photos: photosOf(house), videos: videosOf(house, house.num_video), panoramas: panoramasOf(house) }
}

/** Returns a community's album. It is empty without a community, because forms load it before one has been chosen. */
function communityAlbum(context: Context): Album {
  const community = communities.find(context, context.query.community_id)
  if (!community) return { photos: [], videos: [] }
  // The second argument for the videos is 1 for an odd community id and 0 for an even one.
  return {
    photos: communityPhotosOf(community),
    videos: videosOf(community, community.id % 2),
  }
}

/**
 * Photos are counted by category, and categories without photos stay in the result with 0. A photo
 * whose type isn't among the options appears in no category.
 */
const counts = ({ photos, videos, panoramas }: Album): Tally[] => [
  { key: 'video', title: '视频', value: videos.length },
  ...(panoramas ? [{ key: 'pano', title: 'VR', value: panoramas.length }] : []),
  ...optionsOf('photos').map(({ key, title }) => ({
    key,
    title,
    value: photos.filter(({ type }) => type === key).length,
  })),
]

/**
 * Takes the album function rather than an album, because the album depends on the query of the
 * request. A missing kind becomes an empty list.
 */
const part =
  (album: (context: Context) => Album, kind: keyof Album): Handler =>
  (context) =>
    paged(context, album(context)[kind] ?? [], { by: ['type'], size: 20 })

/** Returns the first panorama of every project. The search looks in the projects' names. */
function allPanoramas(context: Context) {
  // Projects without a panorama give no row. The title is copied into the row because the search
  // below names it as a field.
  const rows = houses.all(context).flatMap((house) =>
    panoramasOf(house)
      .slice(0, 1)
      .map((panorama) => ({ ...panorama, house_id: house.id, house_title: house.title })),
  )
  return paged(context, rows, {
    search: ['house_title'],
    view: (row) => ({ ...row, house: houseOf(context, row.house_id) }),
  })
}

/** The photos, videos and panoramas of projects and communities. */
export const albums: Endpoints = {
  'GET houses/photo/count': (context) => counts(projectAlbum(context)),
  'GET houses/photo/list': part(projectAlbum, 'photos'),
  'GET houses/video/list': part(projectAlbum, 'videos'),
  'GET houses/pano/list': (context) =>
    (context.query.house_id ? part(projectAlbum, 'panoramas') : allPanoramas)(context),
  'GET community/photo/count': (context) => counts(communityAlbum(context)),
  'GET community/photo/list': part(communityAlbum, 'photos'),
  'GET community/video/list': part(communityAlbum, 'videos'),
}
