/**
 * Device option whose system text makes the wallet refuse a recharge.
 */
export const IPHONE = { system: 'iOS 17' }
