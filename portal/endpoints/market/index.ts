export { landAuctions } from './land'
export { buyerMaterials } from './materials'
export { monthPrices } from './prices'
