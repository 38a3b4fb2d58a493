export { chatService } from './service'
export { peers } from './peers'
