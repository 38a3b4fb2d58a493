/** The settings of the calculators and of the market's data pages. */
import { SITE_NAME } from './pages'
import { CITY } from './places'

/**
 * The values are decimal numbers in strings, except `rate_calculate` and `rate_taxes`, which are
 * sentences to show. The section "system" spreads this object into its group "other", so the key
 * names have to stay distinct from that group's own.
 */
export const rates = {
  rate_sy_one: '4.3',
  rate_sy_three: '4.6',
  rate_sy_four: '4.7',
  rate_sy_five: '4.9',
  rate_gjj_one: '2.6',
  rate_gjj_five: '3.1',
  rate_sf: '3',
  rate_tenure: '80',
  rate_repair: '2',
  rate_repair_mj: '1.5',
  rate_calculate: '首付比例和利率随政策调整，首套与二套也有不同，办理前请向贷款银行或公积金中心确认。',
  rate_taxes: '契税按面积和家庭住房套数计征，维修基金按总价的2%估算，以办理时的核定为准。',
}

/**
 * The city's name is put in once, when the module loads.
 */
export const landPages = {
  land_chart_image: '/static/images/land_chart.png',
  land_rank_image: '/static/images/land_rank.png',
  land_statement: `数据整理自${CITY}市土地出让公告，仅供参考，请以主管部门公示为准。`,
}

/**
 * The full `control_m_yushou_` names stay because "system" takes this object over as a whole
 * group.
 */
export const certificatePages = {
  control_m_yushou_bg: '',
  control_m_yushou_chart_bg: '/static/images/yushou_chart.png',
  control_m_yushou_rank_bg: '/static/images/yushou_rank.png',
  control_m_yushou_share_title: `${CITY}预售证查询`,
  control_m_yushou_share_desc: `哪些楼盘刚拿证？上${SITE_NAME}一查便知。`,
  control_m_yushou_share_icon: '',
  control_m_yushou_content: `数据整理自${CITY}市商品房预售许可公示，仅供参考，请以主管部门公示为准。`,
}
