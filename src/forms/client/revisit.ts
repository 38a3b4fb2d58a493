/*
 * Describes the follow-up form as one flat list of fields, plus rules that tie some of them to an
 * answer. The rules overlap: client_status governs the deal fields and the mortgage papers,
 * pay_method governs the papers again, and is_married governs the marriage certificate. Rules
 * refer to fields by name, so renaming a field means changing its rules too.
 */
import { M2 } from '@/utils/presenters'
import { priceTriangle } from '../shared/common'
import { choices, hidden, idate, image, number, radio, text, textarea } from '../shared/fields'
import type { FormFileRecord } from '../types'

/**
 * Used by two rules, so a paper added here joins both, but it still needs a field of the same name
 * in data. The list includes is_married, which has a rule of its own: its answer "1" matches key_1
 * and so concerns marriage, while the preset "0" has no entry there.
 */
const mortgagePapers = ['id_card', 'income_proof', 'job_proof', 'is_married', 'marriage', 'household']

/**
 * The form for a follow-up: a note about a contact with a client. If the client has bought a home, the form also asks
 * for the price and, with a mortgage, for documents such as a proof of income.
 */
const revisit: FormFileRecord = {
  url: 'admin/client/revisit/create',
  follows_up: true,
  filter_field: [
    {
      key: 'client_status',
      data: { key_chengjiao: ['deal_time', 'room_no', 'mj', 'dj', 'zj', 'pay_method', ...mortgagePapers] },
    },
    { key: 'is_married', data: { key_1: ['marriage'] } },
    { key: 'pay_method', data: { key_anjiezhifu: mortgagePapers } },
  ],
  data: [
    radio('method', '跟进方式', { required: true, set_data: 'gjfs' }),
    radio('client_status', '客户状态', { required: true, set_data: 'intention' }),
    radio('status', '跟进状态', { required: true, set_data: 'client_revisit_status' }),
    textarea('content', '跟进内容', { required: true }),
    idate('date_next', '下次时间', { value: null, timer: true }),
    textarea('content_next', '下次内容'),
    hidden('client_id', '客户id', { value: 0 }),
    idate('deal_time', '成交时间', { required: true }),
    text('room_no', '成交房号', { required: true }),
    number('mj', '成交面积', { required: true, unit: M2, ...priceTriangle.mj }),
    number('dj', '成交单价', { required: true, unit: `元/${M2}`, ...priceTriangle.dj }),
    number('zj', '成交总价', { required: true, unit: '万元', ...priceTriangle.zj }),
    radio('pay_method', '付款方式', { required: true, set_data: 'client_pay_method' }),
    image('id_card', '身份证', { required: true, multiple: true, tips: '上传身份证正反面照' }),
    image('income_proof', '收入证明', { required: true }),
    image('job_proof', '工作证明', { required: true }),
    radio('is_married', '婚姻状况', { required: true, value: '0', options: choices(['0', '未婚'], ['1', '已婚']) }),
    image('marriage', '结婚证', { required: true, multiple: true, tips: '提交双方户口本照片' }),
    image('household', '户口本', { required: true, multiple: true, tips: '提供户主以及个人单页照片' }),
  ],
}

export default revisit
