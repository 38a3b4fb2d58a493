export { chatService } from './service'
export { peers } from './peers'
export { messageCentre } from './notices'
export { subscriptions } from './subscriptions'
