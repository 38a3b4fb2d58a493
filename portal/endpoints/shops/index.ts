export { shops } from './shops'
