export { engagement } from './tasks-and-coin-rain'
