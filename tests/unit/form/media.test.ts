import { describe, expect, it } from 'vitest'
import { fitRatio, pinch, pointsOf, quarterTurn } from '@/components/v-form/pictures/crop-geometry'
import { imageRefusal, videoRefusal } from '@/utils/upload-limits'

const MB = 1024 * 1024

describe('the limits of an upload', () => {
  it.each([
    ['a.b.jpg', MB, 'jpg,png', '1', undefined],
    ['a.jpg', MB + 1, 'jpg,png', '1', 'a.jpg大小超出限制，最大只允许上传1024KB大小的图片'],
    ['a.jpg', 900 * MB, 'jpg', undefined, undefined],
    ['IMG_0042.JPG', 1, 'jpg,png', '1', undefined],
    ['a.gif', 1, 'jpg,png', '1', '只允许上传jpg,png格式图片'],
    ['a.jpg', 1, 'png, jpg', '1', '只允许上传png, jpg格式图片'],
    ['a.', 1, undefined, '1', '只允许上传格式图片'],
  ])('picture %s of %i bytes under %s, %s MB', (name, size, extensions, megabytes, refusal) => {
    const settings = { 'upload.upload_image_extensions': extensions, 'upload.upload_image_max_size': megabytes }
    expect(imageRefusal({ name, size, type: 'image/jpeg' }, settings)).toBe(refusal)
  })

  it.each([
    ['a.m4v', 'video/mp4', 1, 'mp4', undefined],
    ['IMG_1.MOV', 'video/quicktime', 1, 'mp4,mov', undefined],
    ['a.mp4', '', 1, 'mp4', undefined],
    ['a.txt', '', 1, 'mp4', '只允许上传mp4格式视频'],
    ['a.mp4', 'audio/mp4', 1, 'mp4', '只允许上传视频类型文件'],
    ['a.mp4', 'video/mp4', 1, undefined, '只允许上传格式视频'],
    ['a.mp4', 'video/mp4', 3 * MB, 'mp4', 'a.mp4大小超出限制，最大只允许上传2048KB大小的视频'],
  ])('video %s of type "%s", %i bytes, under %s', (name, type, size, extensions, refusal) => {
    const settings = { 'upload.upload_video_extension': extensions, 'upload.upload_video_max_size': 2 }
    expect(videoRefusal({ name, size, type }, settings)).toBe(refusal)
  })
})

describe('cropping', () => {
  it('reads lengths in points and in design units', () => {
    expect(['300px', '600upx', undefined].map((length) => pointsOf(length, 320))).toEqual([300, 256, 0])
  })

  it('fits a picture by its tighter side and never enlarges it', () => {
    const ratio = (width: number, height: number) => fitRatio({ width, height }, { width: 340, height: 680 })
    expect([ratio(600, 300), ratio(300, 2400), ratio(100, 100)]).toEqual([0.5, 0.25, 1])
  })

  it('turns to the next right angle', () => {
    expect([0, 30, 90, -30].map(quarterTurn)).toEqual([90, 90, 180, 90])
  })

  it('takes the short way round when a finger crosses the line behind the other', () => {
    const { zoom, turn } = pinch({ x: 0, y: 0 }, { x: -100, y: 100 }, { x: -200, y: -200 })
    expect(zoom).toBeCloseTo(0.707)
    expect(turn).toBeCloseTo(90)
  })
})
