export { content } from './reading'
export { reactions } from './likes-and-bookmarks'
export { contributions } from './contributions'
