import inheritRentPrice from './inherit_rent_price'
import inheritSalePrice from './inherit_sale_price'
import inheritSaleRentThumb from './inherit_sale_rent_thumb'
import inheritSaleRentUser from './inherit_sale_rent_user'
import inheritSaleVerify from './inherit_sale_verify'

/** The fragments that most forms for sales include. Their order does not matter, because `sort` places the fields. */
export const saleBlocks = [inheritSalePrice, inheritSaleRentThumb, inheritSaleRentUser, inheritSaleVerify]

export const rentBlocks = [inheritRentPrice, inheritSaleRentThumb, inheritSaleRentUser]
