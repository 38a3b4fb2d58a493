import { kit } from './kit'
import { service } from './service'

export interface PushPayload {
  url?: string
  id?: string | number
}

interface PushKit {
  clientId(): Promise<{ clientId: string }>
  /** A tap that started the app is kept until there is a listener. */
  addListener(event: 'tap', listener: (payload: PushPayload) => void): Promise<unknown>
}

const pushKit = kit<PushKit>('TenvaraPush', '消息推送')

export const push = service('push', {
  /** The id under which the server can send notices to this installation. */
  clientId: async (): Promise<string> => (await pushKit.required().clientId()).clientId,

  onTap(listener: (payload: PushPayload) => void): void {
    void pushKit.ifInstalled()?.addListener('tap', listener)
  },
})
