/** The photos, videos, panoramas and live streams of the projects. A project's record has the number of each. */
import type { AlbumItemRecord } from '@/api/records/album'
import { times } from '../core'
import { optionsOf } from '../settings/categories'
import type { House } from './houses'
import { inTurn, keyOf, panorama, picture, video } from './sketching'

const SHOTS = [
  ['效果图', 'house', '鸟瞰效果 沿街立面 园林景观'],
  ['实景图', 'house', '示范区 楼栋实拍 入户大堂'],
  ['样板间', 'room', '客厅 主卧 餐厨'],
] as const

/** Returns a project's photos: first the outside, then the show flat. */
export const photosOf = ({ id, thumb = '', num_photo = 0 }: House) =>
  times(num_photo, (number) => {
    const [type, kind, titles] = SHOTS[Math.min(2, Math.floor(((number - 1) * 4) / num_photo))]!
    const image_url = number === 1 ? thumb : picture(kind, id * 99 + number - 1)
    const title = `${type} · ${inTurn(titles.split(' '), number)}`
    return { id: id * 100 + number, type: keyOf('photos', type), title, thumb: image_url, image_url }
  })

/** Returns the videos of a project or community. The second one is an embed code of another site. */
export const videosOf = ({ id, title }: Pick<House, 'id' | 'title'>, count = 0) =>
  times(count, (number): AlbumItemRecord => {
    const description = `${title}${inTurn(['实景漫游', '区位解读'], number)}`
    return {
      id: id * 10 + number,
      title: description,
      description,
      thumb: picture('house', id * 7 + number),
      ...(number === 2
        ? { video_url: '', code: `<iframe src="https://example.com/player?vid=${id}&amp;auto=0"></iframe>` }
        : { video_url: video(id * 10 + number) }),
    }
  })

export const panoramasOf = ({ id, num_pano = 0 }: House) =>
  times(num_pano, (number): AlbumItemRecord => {
    const [own, name] = [id * 10 + number, `${inTurn(['A', 'B', 'C'], number)}户型样板间`]
    return { id: own, title: name, name, url: panorama(own), thumb: picture('room', own * 3 + number - 1) }
  })

/** Returns a project's live streams. Only projects with videos have any. */
export const streamsOf = ({ id, title, num_video = 0 }: House) =>
  times(num_video ? 3 : 0, (number): AlbumItemRecord => ({
    id: number,
    title: `${title}${inTurn(['样板间直播', '工地开放日', '开盘答疑'], number)}`,
    thumb: picture('house', id * 11 + number),
  }))

function communityPhoto(id: number) {
  const { key, title } = inTurn(optionsOf('photos'), id)
  return { id, type: key, type_title: title, title, image_url: picture(title === '样板间' ? 'room' : 'house', id) }
}

export const communityPhotosOf = ({ id }: { id: number }) => times(60, (number) => communityPhoto(id * 100 + number))
