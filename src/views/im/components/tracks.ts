import type { PeerTrackRecord } from '@/api/records/chat'

/** `toMe`: only what was meant for the viewer. */
export const TRACK_TABS = [
  { title: '访客轨迹', key: 'view', action_type: 'in:view,enroll', toMe: false },
  { title: '在线咨询', key: 'im', action_type: 'im', toMe: true },
  { title: '通话记录', key: 'call', action_type: 'call', toMe: true },
] as const

export function trackText({ action_type, object_type, source, action }: PeerTrackRecord): string {
  const start = `在${source ?? ''}`
  const place = (ofUser: string) => (object_type === 'users' ? ofUser : object_type === 'houses' ? '该楼盘' : '该房源')
  if (action_type === 'im') return `${start}于${place('店铺或好友列表')}中打开了与您的聊天窗口`
  if (action_type === 'call') return `${start}于${place('店铺')}中发起了电话咨询`
  return `${start}${action_type === 'view' ? '浏览了' : '报名了'}${action ?? ''}`
}
