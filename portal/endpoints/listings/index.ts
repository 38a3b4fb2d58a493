export { market } from './market'
