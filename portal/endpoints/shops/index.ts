export { shops } from './shops'
export { recommendationSheets } from './sheets'
