/** Sample content for the pages of the short-video channel, until the portal has one. */
import { locationImage } from '@/utils'

export const sampleVideoAddress = locationImage('sample_video.webm', '', true)

/**
 * The times are finished text and do not advance. The picture addresses are computed once, when
 * the module is first loaded, so a later change to what `locationImage` returns does not reach
 * them.
 */
export const sample = {
  cover: locationImage('sample_cover.jpg', '', true),
  channel: { name: '楼市看房团（示例）', avatar: locationImage('site_logo.png', '', true) },
  subtitle: '每天带你看一套好房',
  caption: '一镜到底，走进精装交付的三房样板间',
  published: '3小时前 · 2680次播放 · 看房频道',
  likes: 326,
  comments: 10,
  shares: 48,
  comment: {
    name: '想安家的小周',
    text: '客厅的采光真不错，请问这个户型还有中间楼层吗？（示例）',
    likes: 12,
    replyLabel: '3条回复',
    replier: '看房团小编',
    reply: '还有的，周末可以预约到现场看看。',
    time: '2小时前',
  },
  avatar: locationImage('iconmorentouxiang.png', '', true),
  shareData: { title: '一镜到底，走进精装样板间（示例）', desc: '每天带你看一套好房', thumb: '' },
}
