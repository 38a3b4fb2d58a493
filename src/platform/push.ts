import { kit } from './kit'
import { service } from './service'

export interface PushPayload {
  url?: string
  id?: string | number
}

interface PushKit {
  clientId(): Promise<{ clientId: string }>
  /** Reports taps on notifications, including the tap that has started the app. */
  addListener(event: 'tap', listener: (payload: PushPayload) => void): Promise<unknown>
}

const pushKit = kit<PushKit>('TenvaraPush', '消息推送')

export const push = service('push', {
  /** Resolves to the id of the user's phone. The server needs this id to send notifications to the phone. */
  clientId: async (): Promise<string> => (await pushKit.required().clientId()).clientId,

  onTap(listener: (payload: PushPayload) => void): void {
    void pushKit.ifInstalled()?.addListener('tap', listener)
  },
})
