/*
 * Words a peer's tracked action as one Chinese sentence, starting with its source.
 */
import type { PeerTrackRecord } from '@/api/records/chat'

export function trackText({ action_type, object_type, source, action }: PeerTrackRecord): string {
  const start = `在${source ?? ''}`
  const place = (ofUser: string) => (object_type === 'users' ? ofUser : object_type === 'houses' ? '该楼盘' : '该房源')
  if (action_type === 'im') return `${start}于${place('店铺或好友列表')}中打开了与您的聊天窗口`
  if (action_type === 'call') return `${start}于${place('店铺')}中发起了电话咨询`
  // `im` and `call` have returned above; here, each type except `view` reads as 报名了.
  return `${start}${action_type === 'view' ? '浏览了' : '报名了'}${action ?? ''}`
}
