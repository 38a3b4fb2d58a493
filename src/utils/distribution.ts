/** What the public and the back-office pages of distribution share. */
import type { DistributionRecord } from '@/api/records/distribution'
import { useUsersStore } from '@/store'

/** What an application asks for: to become a project's channel merchant, or a member of one. */
export const APPLICATION = { merchant: 1, member: 2 } as const

/** Firms do not report clients themselves: they become channel merchants, whose members do. */
export const isFirm = () => ['agency', 'company'].includes(useUsersStore().getUserinfoAccount)

export const commissionUnit = ({ commission_type }: DistributionRecord) =>
  Number(commission_type) === 2 ? '%' : '元/套'

/** "8000元/套" or "1.5%"; empty while there is no commission. */
export const commissionText = (project: DistributionRecord) =>
  Number(project.commission) ? `${project.commission}${commissionUnit(project)}` : ''
