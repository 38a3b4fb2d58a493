import { saleOrRent } from '../shared/common'
import { hidden, image, radio, text4, textarea } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form for a recommendation sheet: a list of listings that a broker selects for a client. */
export default {
  url: 'admin/subject-page/create',
  data: [
    textarea('title', '分享标题', {
      sort: 5,
      required: true,
      button: '内置推荐语',
      options: [
        '【房东急售】最新二手房源!房东降价急售!预约可免费看房!',
        '【好房推荐】这些精装二手房，拎包即住，质高价美可入手!',
        '【降价急售】|好房捡漏!最高直降5万元，瞧—瞧，看—看!',
        '【今日精选】今日优质房源推荐:精选好房，为你而来!',
        '【邻校房】想买邻校房的看过来，主城区优质邻校二手房推荐来—波儿!',
        '【独家好房】三天必卖!三天必卖好房源,有钥匙随时看!',
        '【新上房源】精选20套好房，新上主推房源，粉色福利看过来',
      ],
    }),
    radio('object_type', '资源类型', {
      sort: 10,
      required: true,
      value: 'sales',
      options: saleOrRent,
      tips: '修改资源类型时，会清空房源字段，请谨慎操作',
      confirm: '切换资源类型会清空当前所选的房源数据，是否确定切换？',
    }),
    text4('object', '房源', { sort: 15, button: '选择房源', update_field: 'object_id' }),
    hidden('object_id', '资源id', { sort: 16 }),
    hidden('user_id', '经纪人', { sort: 20 }),
    image('share_icon', '分享图标', { sort: 25, required: true, options: [] }),
    textarea('share_desc', '分享内容', { sort: 30, required: true }),
  ],
} satisfies FormFileRecord
