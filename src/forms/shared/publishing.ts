import inheritRentPrice from '../listing/inherit_rent_price'
import inheritSalePrice from '../listing/inherit_sale_price'
import inheritSaleRentThumb from '../listing/inherit_sale_rent_thumb'
import inheritSaleRentUser from '../listing/inherit_sale_rent_user'
import inheritSaleVerify from '../listing/inherit_sale_verify'

/** The blocks of a listing for sale. Sorts place them, so the order here is free. */
export const saleBlocks = [inheritSalePrice, inheritSaleRentThumb, inheritSaleRentUser, inheritSaleVerify]

export const rentBlocks = [inheritRentPrice, inheritSaleRentThumb, inheritSaleRentUser]
