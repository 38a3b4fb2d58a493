const paths = {
  house_list: '/house/list',
  house_detail: '/house/detail',
  sale_detail: '/sale/detail',
  rent_detail: '/rent/detail',
  news_detail: '/news/detail',
  appointment_list: '/main/apply/appointment',
  client_report: '/main/crm/report',
  distribution_deals: '/main/distributionlog/list',
  distribution_report: '/main/merchant/show',
  order_list: '/main/order/list',
  wallet: '/main/wallet',
  house_collection: '/main/subscribe/build',
  /** A page that only the web site has. */
  invoice: undefined,
}

/** The section "link": the pages to which messages link by name. */
export const links = Object.fromEntries(Object.entries(paths).map(([name, mobile_url]) => [name, { mobile_url }]))
