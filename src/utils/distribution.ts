/** Helpers for the public and the back-office pages of distribution. */
import type { DistributionRecord } from '@/api/records/distribution'
import { useUsersStore } from '@/store'
import { inWords, quantity } from './presenters'

/** The types of applications: as a project's channel merchant, or as a member of one. */
export const APPLICATION = { merchant: 1, member: 2 } as const

/** Whether the user is a firm. Firms become channel merchants; only their members report clients. */
export const isFirm = () => ['agency', 'company'].includes(useUsersStore().getUserinfoAccount)

/** "8000元/套", "1.5%" or "待定". */
export const commissionText = ({ commission, commission_type }: DistributionRecord) =>
  inWords(quantity(commission, Number(commission_type) === 2 ? '%' : '元/套', '待定'))
