/** The project that a topic shows to a visitor, and the topic's share texts and colours. */
import type { Id } from '@/api'
import type { CampaignShare, TopicRecord } from '@/api/records/campaign'
import type { ShareData } from '@/mixin'
import { isOn } from '@/utils'

/** Compares two ids. They are strings in a query, and numbers in records. */
export const isSameId = (one?: Id, other?: Id) => one != null && String(one) === String(other)

export const bindOf = ({ binds }: TopicRecord, objectId?: Id) =>
  binds?.findLast((bind) => isSameId(bind.object_id, objectId))

export const boundRecord = (topic: TopicRecord, objectId?: Id): TopicRecord['object'] =>
  isOn(topic.is_public) ? topic.object : bindOf(topic, objectId)

/** Returns the project's id for a bound record, which is either a bind or the project itself. */
export const projectIdOf = (bound: TopicRecord['object']) => bound?.object_id || bound?.id

/** The heading over a topic's own form. Without a project the form asks for help to find a home. */
export const formHeading = (projectId?: Id) => (projectId ? '预约看房' : '帮你找房')

export function topicShare(topic: TopicRecord, own?: CampaignShare): ShareData {
  const onlookers = (Number(topic.virtual_clicks) || 0) + (Number(topic.clicks) || 0)
  return {
    title: `${own?.share_title || topic.share_title || topic.title || ''}，已有${onlookers}人围观`,
    desc: own?.share_desc || topic.share_desc || '',
    thumb: own?.share_icon || topic.share_icon,
  }
}

interface Frame {
  colour: string
  banner: string
  /** The picture behind the first section. */
  background?: string
}

/** The default colours and pictures of each layout. */
const FRAMES: Partial<Record<string, Frame>> = {
  house_more: { colour: '#687EFE', banner: 'topic_discounts_banner.jpg', background: 'topic_discounts_bg.jpg' },
  house_db: { colour: '#591BC4', banner: 'topic_comparison_banner.jpg', background: 'topic_comparison_bg.jpg' },
  house_jr: { colour: '#E00000', banner: 'topic_festival_banner.jpg', background: 'topic_festival_bg.jpg' },
  house_sp: { colour: '#7D41DD', banner: 'topic_video_banner.jpg', background: 'topic_video_bg.jpg' },
  house_tg: { colour: '#ffffff', banner: 'topic_popularise_banner.png' },
}

export const frameOf = ({ category = '' }: TopicRecord) => FRAMES[category]
