export { templates } from './templates'
export { publishing } from './publishing'
export { managing } from './managing'
export { demandsAndEntrustments } from './demands'
