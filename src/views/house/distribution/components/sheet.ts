import { api, type Params } from '@/api'
import type { DistributionRecord } from '@/api/records/distribution'
import { askAndPost } from '@/utils'
import { commissionText } from '@/utils/distribution'
import { houseChatCard } from '@/utils/house-contact'

/** The length from which a text is folded, in Latin characters. */
const FOLD_WIDTH = 196

/** Whether a text needs to be folded. A Chinese character counts as two Latin ones. */
export const isLong = (text = '') => text.replace(/[\u0100-\uffff]/g, '..').length > FOLD_WIDTH

export const distributionCard = (project: DistributionRecord) =>
  houseChatCard('distribution', project.id, {
    object_id: project.house_id,
    title: project.title,
    thumb: project.thumb,
    desc: project.commission_desc ?? '',
    price: commissionText(project),
  })

export const infoPage = ({ house_id: id }: DistributionRecord) => ({ name: 'housesMoredetail', query: { id } }) as const

export const applyAfterAsking = (title: string, application: Params) =>
  askAndPost({
    ask: { title },
    post: () => api.createDistributionMemberApplication(application),
    done: '申请成功，请等待审核',
    toast: { icon: 'none' },
  })
