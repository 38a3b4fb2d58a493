/*
 * Checks what happens to a picture or video before it is uploaded: the limits, the name it is sent
 * under, the removal of metadata and the arithmetic of cropping. The metadata tests build their
 * files in memory, as tiny pictures or as boxes written out byte by byte, so that the cleaned
 * result can be compared with exact bytes or pixels.
 */
import sharp from 'sharp'
import { describe, expect, it } from 'vitest'
import { allowedName } from '@/api/upload'
import { fitRatio, pinch, pointsOf, quarterTurn } from '@/components/v-form/pictures/crop-geometry'
import { withoutMetadata } from '@/platform/metadata'
import { pictureWithoutMetadata } from '@/platform/picture-metadata'
import { videoWithoutMetadata } from '@/platform/video-metadata'
import { imageRefusal, videoRefusal } from '@/utils/upload-limits'

const MB = 1024 * 1024

describe('the limits of an upload', () => {
  // Exactly 1 MB passes and one byte more does not; a missing maximum sets no limit, whereas a
  // missing list of formats refuses the file.
  it.each([
    ['a.b.jpg', MB, 'jpg,png', '1', undefined],
    ['a.jpg', MB + 1, 'jpg,png', '1', '大小超出限制，最大只允许上传1024KB大小的图片'],
    ['a.jpg', 900 * MB, 'jpg', undefined, undefined],
    ['IMG_0042.JPG', 1, 'jpg,png', '1', undefined],
    ['IMG_0001.jpeg', 1, 'jpg,png', '1', undefined],
    ['a.gif', 1, 'jpg,png', '1', '：只允许上传jpg,png格式图片'],
    ['a.jpg', 1, 'png, jpg', '1', '：只允许上传png, jpg格式图片'],
    ['a.', 1, undefined, '1', '：只允许上传格式图片'],
  ])('picture %s of %i bytes under %s, %s MB', (name, size, extensions, megabytes, refusal) => {
    const settings = { 'upload.upload_image_extensions': extensions, 'upload.upload_image_max_size': megabytes }
    expect(imageRefusal({ name, size, type: 'image/jpeg' }, settings)).toBe(refusal)
  })

  // Both type and name count: 'a.m4v' passes for its type video/mp4, 'a.mp4' without a type for
  // its name, and audio/mp4 is refused although the name would fit.
  it.each([
    ['a.m4v', 'video/mp4', 1, 'mp4', undefined],
    ['IMG_1.MOV', 'video/quicktime', 1, 'mp4,mov', undefined],
    ['a.mp4', '', 1, 'mp4', undefined],
    ['a.txt', '', 1, 'mp4', '：只允许上传mp4格式视频'],
    ['a.mp4', 'audio/mp4', 1, 'mp4', '：只允许上传视频类型文件'],
    ['a.mp4', 'video/mp4', 1, undefined, '：只允许上传格式视频'],
    ['a.mp4', 'video/mp4', 3 * MB, 'mp4', '大小超出限制，最大只允许上传2048KB大小的视频'],
  ])('video %s of type "%s", %i bytes, under %s', (name, type, size, extensions, refusal) => {
    const settings = { 'upload.upload_video_extension': extensions, 'upload.upload_video_max_size': 2 }
    expect(videoRefusal({ name, size, type }, settings)).toBe(refusal)
  })
})

// The ending changes just between jpg and jpeg, and only if the list lacks the file's own spelling
// but has the other.
it.each([
  ['IMG_0001.jpeg', 'jpg,png', 'IMG_0001.jpg'],
  ['a.b.JPG', 'jpeg', 'a.b.jpeg'],
  ['a.jpeg', 'jpg,jpeg', 'a.jpeg'],
  ['a.jpeg', 'png', 'a.jpeg'],
  ['a.gif', 'jpg', 'a.gif'],
])('the file %s is sent to a site that allows %s as %s', (name, extensions, sent) => {
  expect(allowedName(name, extensions)).toBe(sent)
})

describe('the metadata of a picture or a video', () => {
  // Pictures of each format are handed over as 'a.jpg', so the content has to decide how they are
  // read, not the name.
  const clean = async (parts: BlobPart[]) =>
    Buffer.from(await (await pictureWithoutMetadata(new File(parts, 'a.jpg'))).arrayBuffer())

  it.each(['jpeg', 'png', 'webp'] as const)('is removed from a %s, but for orientation and colours', async (format) => {
    const photo = await sharp({ create: { width: 60, height: 40, channels: 3, background: '#d22' } })
      .withExif({ IFD0: { Model: 'My phone' }, IFD3: { GPSLatitude: '31/1 13/1 49/1' } })
      .withXmp('<x:xmpmeta xmlns:x="adobe:ns:meta/"><!-- My phone --></x:xmpmeta>')
      .withMetadata({ orientation: 6 })
      .withIccProfile('p3')
      .toFormat(format)
      .toBuffer()
    // Without this check the later absence of the text would prove nothing, as it might not have
    // been readable in the file at all.
    expect(photo.includes('My phone')).toBe(true)

    // Append a second picture, as some phones do.
    const cleaned = await clean([photo, photo])
    expect(cleaned.includes('My phone')).toBe(false)
    const { exif, xmp, orientation, icc } = await sharp(cleaned).metadata()
    expect([exif!.length < 40, xmp, orientation, !!icc]).toEqual([true, undefined, 6, true])
    const pixels = (picture: Buffer) => sharp(picture).raw().toBuffer()
    expect((await pixels(cleaned)).equals(await pixels(photo))).toBe(true)
  })

  it('is removed from an animation, which goes on moving', async () => {
    const frames = await sharp(Buffer.from([255, 0, 0, 0, 0, 255]), {
      raw: { width: 1, height: 2, channels: 3, pageHeight: 1 },
    })
      .gif({ loop: 3 })
      .toBuffer()
    // An extension block for a comment: its two marker bytes, the length 8, eight characters and
    // the closing zero. It goes in before the last byte, which ends a GIF.
    const comment = Buffer.from('\x21\xfe\x08My phone\0', 'latin1')
    const cleaned = await clean([frames.subarray(0, -1), comment, frames.subarray(-1)])
    expect(cleaned.equals(frames)).toBe(true)
  })

  it('is blanked in a video, whose other boxes stay where they are', async () => {
    // The size includes the eight bytes of the header. It is written as one character, which stays
    // one byte only below 128, since a File stores strings as UTF-8.
    const box = (type: string, content: string) => `\0\0\0${String.fromCharCode(8 + content.length)}${type}${content}`
    const film = (description: string) =>
      box('ftyp', 'qt  ') + box('mdat', 'udta') + box('moov', box('trak', description) + box('mvhd', '1') + description)
    const cleaned = await videoWithoutMetadata(new File([film(box('udta', '+31.23+121.47/'))], 'a.mov'))
    // The fourteen characters of the place turn into as many zeros, and the box into a free one.
    // The equal length keeps later positions in the file valid; the word udta inside mdat is mere
    // content and must survive.
    expect(await cleaned.text()).toBe(film(box('free', '\0'.repeat(14))))
  })

  it('is blanked in boxes of a video that have a 64-bit size or none', async () => {
    const place = '+31.23+121.47/'
    // A size of 1 announces a 64-bit size after the type, which makes the header 16 bytes long; a
    // size of 0 lets a box run to the end of the file.
    const long = (type: string, content: string) =>
      `\0\0\0\x01${type}${'\0'.repeat(7)}${String.fromCharCode(16 + content.length)}${content}`
    const film = (type: string, content: string) => long('moov', long(type, content)) + `\0\0\0\0${type}${content}`
    const cleaned = await videoWithoutMetadata(new File([film('udta', place)], 'a.mov'))
    expect(await cleaned.text()).toBe(film('free', '\0'.repeat(place.length)))
  })

  it('does not exist in a BMP or WebM file, which is uploaded unchanged', async () => {
    expect((await clean(['BM pixels'])).toString()).toBe('BM pixels')
    const film = '\x1aE\xdf\xa3\x9fB\x86\x81\x01 frames'
    expect(await (await videoWithoutMetadata(new File([film], 'a.webm'))).text()).toBe(film)
  })

  it('is removed from the next file even if the phone cannot read a file that has been deleted', async () => {
    // Reading this file never ends, so it takes the abort to settle its copy and let both results
    // come in.
    const stuck = Object.assign(new File(['BM'], 'cloud.jpg'), { arrayBuffer: () => new Promise(() => {}) })
    const stopper = new AbortController()
    const copies = [
      withoutMetadata('image', stuck, stopper.signal),
      withoutMetadata('image', new File(['BM'], 'a.bmp')),
    ]
    setTimeout(() => stopper.abort())
    expect((await Promise.allSettled(copies)).map(({ status }) => status)).toEqual(['rejected', 'fulfilled'])
  })

  it('cannot be removed from a picture of an unknown format, so the upload fails', async () => {
    await expect(withoutMetadata('image', new File(['....ftypheic'], 'beach.jpg'))).rejects.toThrow('beach.jpg')
  })
})

describe('cropping', () => {
  it('reads lengths in points and in design units', () => {
    // The design is 750 units wide, so on a screen of 320 points 600 units make 600 × 320 / 750 =
    // 256.
    expect(['300px', '600upx', undefined].map((length) => pointsOf(length, 320))).toEqual([300, 256, 0])
  })

  it('fits a picture by its tighter side and never enlarges it', () => {
    const ratio = (width: number, height: number) => fitRatio({ width, height }, { width: 340, height: 680 })
    expect([ratio(600, 300), ratio(300, 2400), ratio(100, 100)]).toEqual([0.5, 0.25, 1])
  })

  it('turns to the next right angle', () => {
    expect([0, 30, 90, -30].map(quarterTurn)).toEqual([90, 90, 180, 90])
  })

  it('rotates by the smaller angle between two finger positions', () => {
    // Seen from the first point, the directions are 135 and -135 degrees, which are 270 apart one
    // way and 90 the other.
    const { zoom, turn } = pinch({ x: 0, y: 0 }, { x: -100, y: 100 }, { x: -200, y: -200 })
    expect(zoom).toBeCloseTo(0.707)
    expect(turn).toBeCloseTo(90)
  })
})
