import { kit } from './kit'
import { service } from './service'

export interface ImLogin {
  appKey: string
  account: string
  token: string
}

export interface ImState {
  friends: string[]
  blacklist: string[]
  /** Unread messages in the chats with friends. */
  unread: number
}

export interface ImConnection {
  addFriend(account: string): Promise<void>
  disconnect(): void
}

interface ImKit {
  /** Resolves after the first synchronisation. */
  connect(login: ImLogin): Promise<ImState>
  addFriend(friend: { account: string }): Promise<void>
  disconnect(): Promise<void>
  addListener(event: 'sync', listener: (state: ImState) => void): Promise<{ remove(): Promise<void> }>
}

const imKit = kit<ImKit>('TenvaraIm', '在线聊天')

const line = service('im', {
  connect: async (login: ImLogin) => imKit.required().connect(login),
  addFriend: async (account: string) => imKit.required().addFriend({ account }),
  disconnect: async () => imKit.ifInstalled()?.disconnect(),
})

export const im = {
  /** `onSync` hears the first synchronisation and every change after it; without a kit it hears nothing. */
  connect(login: ImLogin, onSync: (state: ImState) => void): ImConnection {
    let isOpen = true
    let known: ImState | undefined

    function sync(state: ImState) {
      known = state
      if (isOpen) onSync(state)
    }

    const changes = imKit.ifInstalled()?.addListener('sync', sync)
    line.connect(login).then(sync, console.warn)

    return {
      async addFriend(account) {
        await line.addFriend(account)
        if (known && !known.friends.includes(account)) sync({ ...known, friends: [...known.friends, account] })
      },
      disconnect() {
        isOpen = false
        void changes?.then((listener) => listener.remove())
        line.disconnect().catch(console.warn)
      },
    }
  },
}
