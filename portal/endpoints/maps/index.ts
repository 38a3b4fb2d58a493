export { maps } from './maps'
