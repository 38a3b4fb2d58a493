export { market } from './market'
export { schoolDistricts } from './schools'
