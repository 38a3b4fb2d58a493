export { rankings } from './rankings'
export { search } from './search'
