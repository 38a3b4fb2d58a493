const ON = '1'
const OFF = '0'

const field = (name: string) => `control_mobile_index_${name}`

const fields = {
  search_open: ON,
  search_fixed: ON,
  swiper_open: ON,
  swiper_height: '140',
  swiper_raduis: 'radius',
  statistics_navs: OFF,
  navs_style: 'swiper',
  price: ON,
  price_type: ['houses', 'sales', 'sales_deal'],
  toutiao: ON,
  adviser_open: ON,
  broker_open: ON,
  house_open: ON,
  house_style: 'alone',
  sale_open: ON,
  sale_style: 'tab',
  rent_open: ON,
  rent_style: 'tab',
  shop_open: ON,
  shop_style: 'scroll',
  news_switch: ON,
  news_style: 'alone',
  ask_open: ON,
  ask_style: 'tab',
  sort: ['house', 'shop', 'news', 'sale', 'self_tab', 'rent', 'ask'].map(field),
  self_alone: '二手好房|space_mi_picked|sale',
  self_tab: '低总价|space_mi_affordable|sale',
  login_open: OFF,
}

/** The group "control_mobile": the parts of the home page and their order. */
export const homePage = {
  quick_navs_switch: ON,
  ...Object.fromEntries(Object.entries(fields).map(([name, value]) => [field(name), value])),
}

/** Only for the portal, not read by the app: the contents of the spaces for the pop-up and the row of pictures. */
export const homeAdverts = { popup: ON, close_number: '3', close_type: 'down', quick_row: OFF }
