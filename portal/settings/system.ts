/*
 * Gathers the site's settings into one object, partly from the neighbouring modules, which supply
 * whole groups, and partly from values written here. Two lists are expanded into flat keys: a form
 * in `verifiedForms` becomes one switch, and an entry in `publishers` becomes a switch, a list of
 * account types and an empty name. So "house_red" yields "control_form_house_red", and
 * `mainAdviserShow` yields `mainAdviserShow_switch`, `mainAdviserShow_group` and
 * `mainAdviserShow_name`. All of it is evaluated once, when the module loads, including the values
 * that depend on the current date.
 */
import { dayOf, daysAgo } from '../core'
import { homeAdverts, homePage } from './home'
import { certificatePages, landPages, rates } from './market'
import { pages, SERVICE_PHONE, SITE_NAME } from './pages'
import { CITY, pointAt } from './places'
import { tabBar } from './tab-bar'
import { topService } from './top'

/**
 * Switches are strings like the numbers beside them. The expanded lists use this value as well, so
 * adding a name to `verifiedForms` or `publishers` is enough to turn its switch on. With the
 * present lists that makes 11 keys in "control_form" and 27 in "publish", three for each of the
 * nine entries. The account types of a publishing entry sit apart from its switch, in the key that
 * ends in "_group".
 */
const ON = '1'
/**
 * A non-empty string, and therefore truthy in JavaScript. Code that reads a switch has to compare
 * it or convert it first, as the home page's spaces do with `Number(...)`: `Number('0')` is 0 and
 * counts as off, while a plain `if` on the string would count it as on. `is_force` in
 * "app_version" differs, being a real number.
 */
const OFF = '0'

/**
 * Shared by the mobile site's logo, the thumbnail of shared links and the app's logo, so a new
 * path changes all three. It is relative to the site's root and names no host.
 */
const logo = '/static/images/site_logo.png'
const copyright = `© ${new Date().getFullYear()} ${SITE_NAME}`

/** The forms that need an SMS code from visitors. */
const verifiedForms = [
  'sale_reserve',
  'sale_bargain',
  'rent_reserve',
  'subscribe',
  ...['reserve', 'activity', 'intertion', 'help', 'red', 'groupbuy', 'condo'].map((form) => `house_${form}`),
]

/** The entries of the publishing page, with the account types that see them. */
const publishers: Record<string, string[]> = {
  mainSaleSimple: ['nologin', 'member'],
  mainSaleShow: ['agent', 'agency', 'admin'],
  mainRentSimple: ['nologin', 'member'],
  mainRentShow: ['agent', 'agency', 'admin'],
  mainDemandRent: ['nologin', 'member'],
  mainDemandSale: ['nologin', 'member'],
  mainAdviserShow: ['adviser'],
  mainAdviserShowBroker: ['agent'],
  housesAskAsk: ['nologin', 'member', 'agent', 'adviser'],
}

/** The section "system": switches, texts and numbers by group. Numbers are strings, too, as the site publishes them. */
export const system = {
  website: {
    website_name: SITE_NAME,
    website_region: CITY,
    website_xingming: `${CITY}房产网络有限公司`,
    website_year: '2016',
    website_domain: 'example.com',
    // The map search starts at this point, but does not convert its coordinates. The offset compensates for that.
    website_map: pointAt(-0.5, -0.5),
    website_mobile_logo: logo,
    phone: SERVICE_PHONE,
    copyright,
    copyright_H5: copyright,
    beian: '演示ICP备00000000号',
    xukezheng: '演示站点，所有数据均为虚构',
    gongan_logo: '',
    customize_js: '',
  },
  control: {
    im_switch: ON,
    register_switch: ON,
    logout_switch: ON,
    live_open: ON,
    ask_switch: ON,
    distribution_switch: ON,
    line_switch: ON,
    image_crop_switch: ON,
    mobile_secondary_verify: OFF,
    post_form_type: OFF,
    normal_agent_client_sw: ON,
    normal_adviser_client_sw: ON,
    agent_show_mark_house_switch: ON,
    control_moment_account_type: ['member', 'agent', 'adviser', 'agency', 'company'],
    sw_auth_account_to_publish: OFF,
    auth_account_to_publish_recharge_amount: '100',
  },
  control_m: {
    control_m_share_account: ['agent', 'adviser'],
    control_m_share_tips: OFF,
    control_m_share_all_switch: ON,
    control_m_image_num: '2',
    control_m_news_share_btn: ON,
    control_m_login_phone: OFF,
    control_m_phone_tips: OFF,
    control_m_recommend_number: '4',
    control_m_sale_number: '0',
    sale_rent_recommend: 'cate',
    settle_display_switch: ON,
    share_weixin_title: SITE_NAME,
    share_weixin_desc: `${CITY}买房、卖房、租房，就上${SITE_NAME}`,
    share_weixin_thumb: logo,
  },
  control_m_ad: {
    mobile_ad_house_list: ON,
    mobile_ad_house_detail: ON,
    mobile_ad_sale_list: ON,
    mobile_ad_rent_list: ON,
    mobile_ad_xiaoqu_list: ON,
  },
  control_mobile: homePage,
  home_adverts: homeAdverts,
  control_page: {
    sale_list_count: ON,
    control_page_news_abstract: ON,
    yushou_time: dayOf(daysAgo(730)),
    land_type: 'month',
  },
  land: landPages,
  control_m_yushou: certificatePages,
  control_form: Object.fromEntries(verifiedForms.map((form) => [`control_form_${form}`, ON])),
  mobile_navs: tabBar,
  page: pages,
  top: topService,
  publish: Object.fromEntries(
    Object.entries(publishers).flatMap(([key, group]) => [
      [`${key}_switch`, ON],
      [`${key}_group`, group],
      [`${key}_name`, ''],
    ]),
  ),
  news_push: {
    control_mobile_index_paper_open: OFF,
    control_mobile_index_paper_text: '楼市报',
    control_mobile_index_paper_abstract: `每天三分钟，读懂${CITY}楼市`,
  },
  aspect: {
    aspect_title: '发现',
    ...Object.fromEntries(
      ['news', 'activity', 'asks', 'quan', 'houses', 'vr', 'video'].map((tab) => [`${tab}_switch`, ON]),
    ),
  },
  poster: {
    poster_width: '750',
    poster_qrcode: '120',
    poster_fixed: OFF,
    poster_color: '#101D37',
    poster_image: '',
    poster_account: ['agent', 'adviser', 'agency'],
  },
  other: {
    ad_tag_image: '',
    house_default_thumb: '/pictures/thumb/1.svg',
    around_bind_distance: '3000',
    ...rates,
  },
  house_config: { config_middle_phone: ON, config_ranking_switch: ON, format_400_phone: '3-3-4', open_by_login: OFF },
  secret_no: { is_open_secret_no: ON },
  qun: { qun_switch: ON, qun_number: 'lanjiang-goufang', qun_show_title: `${CITY}购房交流群` },
  upload: {
    upload_image_max_size: '10',
    upload_image_extensions: 'jpg,jpeg,png,gif,webp',
    upload_video_max_size: '50',
    upload_video_extension: 'mp4,mov,webm',
  },
  default: {
    tujis_num: '9',
    broker_region_num: '3',
    adviser_region_num: '3',
    broker_community_num: '5',
    top_price: '9.9',
    refresh_price: '0.5',
  },
  distribution: { phone_number_style: 'quanhao' },
  client: { allow_update_client_phone: ON, allow_update_client_house: ON },
  account: {
    account_switch: ON,
    account_type: ['update_agent', 'update_agency', 'update_adviser', 'update_company'],
    account_title: '专业会员',
    account_amount: '<p>免费申请，审核通过即可开通店铺</p><p>发布更多房源，获得更多客户</p>',
    account_image_mobile: '/static/images/upgrade_banner.png',
    account_btn_mobile: '/static/images/upgrade_button.png',
    account_btn_mobile_fixed: ON,
  },
  payment: {
    vip_pay_switch: ON,
    vip_pay_amount: '199',
    vip_pay_note: '<p>个人房源的房东电话随时查看</p><p>直接联系房东，省心又省钱</p>',
    vip_pay_image_mobile: '/static/images/vip_banner.png',
    vip_pay_btn_mobile: '/static/images/vip_button.png',
    vip_pay_btn_mobile_fixed: ON,
  },
  points: {
    user_point_deduct_switch: ON,
    user_point_deduct_min_amount: '10',
    user_point_money_rate: '0.01',
    user_point_deduct_max_rate: '50',
  },
  app: {
    app_ios: 'https://example.com/download/ios',
    app_android: 'https://example.com/download/android',
    app_logo: logo,
    app_image_1: '/pictures/screenshot/1.svg?title=海量真房源&note=新房 二手房 租房',
    app_image_2: '/pictures/screenshot/2.svg?title=地图找房&note=配套交通 一目了然',
    app_image_3: '/pictures/screenshot/3.svg?title=在线咨询&note=置业顾问 随时解答',
  },
  app_version: { download_url: '', version_code: '3.6.0', is_force: 0 },
  map: { map_baidu_pc: 'demo-map-key' },
  env: { im_app_key: 'demo-im-key' },
  xcx_weixin: { original_id: 'gh_demo', weixin_appid: 'wx-demo' },
  // "1" while an app store reviews the app.
  ios: { ios_checked: OFF },
  android: { android_checked: OFF },
}
