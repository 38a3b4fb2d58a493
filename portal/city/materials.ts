/** The reference documents for buyers. The category "交房验收" has none yet. */
import type { HouseMaterialRecord } from '@/api/records/market'
import { daysAgo, table } from '../core'
import { keyOf, paragraphs, picture } from './sketching'

/** Category, title and five steps. Those with `isPicture` are shown as a picture, the others as text. */
const MATERIALS: [category: string, title: string, steps: string, isPicture?: true][] = [
  [
    '购房资格',
    '本市户籍家庭购房须知',
    '核对家庭成员名下住房套数 准备户口簿和婚姻状况证明 在线提交购房资格申请 三个工作日内查询核验结果 凭核验结果办理网签',
  ],
  ['购房资格', '购房资格自查图', '确认户籍所在地 查询名下住房套数 核对社保缴纳月数 查询个人征信 提交资格核验', true],
  [
    '购房资格',
    '人才购房政策问答',
    '先完成人才分类认定 由用人单位出具在职证明 向人才服务窗口提交申请 公示五个工作日 领取购房补贴凭证',
  ],
  ['登记材料', '不动产登记材料清单', '登记申请书 申请人身份证明 商品房买卖合同 契税完税凭证 维修基金缴存凭证'],
  ['贷款材料', '商业贷款申请材料', '身份证和户口簿 收入证明 近半年银行流水 首付款凭证 购房合同'],
  ['贷款材料', '公积金贷款流程图', '查询可贷额度 提交贷款申请 面签借款合同 办理抵押登记 银行放款', true],
  [
    '合同范本',
    '商品房买卖合同要点',
    '核对预售许可证号 写明面积差异的处理方式 约定交付时间和条件 明确逾期的违约责任 留意补充协议',
  ],
  ['资料下载', '新房购买流程图', '核验购房资格 看房选房 认购签约 办理贷款 收房办证', true],
  ['资料下载', '二手房交易流程图', '核验产权 签订合同 资金监管 缴税过户 物业交割', true],
  ['资料下载', '收房验房清单', '查验竣工备案表 核对实测面积 检查墙面和地面 测试水电和门窗 书面记录整改事项', true],
]

/**
 * Ids follow the position in the list, so inserting an entry in the middle renumbers those after
 * it. The dates go back 17 days per entry, from 20 days ago for the first to 173 for the tenth.
 * Steps are split at single spaces and must not contain any themselves. Picture entries pass title
 * and steps to the picture as query parameters, which `URLSearchParams` encodes, and still get the
 * same steps as numbered text in `content`.
 */
export const materials = table<HouseMaterialRecord & { category: string }>('HouseMaterial', () =>
  MATERIALS.map(([category, title, steps, isPicture], index) => ({
    id: index + 1,
    category: keyOf('goufangziliao', category),
    title,
    publish_at: daysAgo(20 + index * 17),
    is_single_image: isPicture ? 1 : 0,
    large_image: isPicture ? `${picture('checklist', index + 1)}?${new URLSearchParams({ title, steps })}` : '',
    content:
      `<h3>${title}</h3>` +
      paragraphs(
        ...steps.split(' ').map((step, at) => `${at + 1}. ${step}。`),
        '以上内容仅供参考，具体要求以办理窗口的最新规定为准。',
      ),
  })),
)
