export { engagement } from './coin-rain'
export { luckyDraws } from './lucky-draws'
