/** What the public and the back-office pages of distribution share. */
import type { DistributionRecord } from '@/api/records/distribution'
import { useUsersStore } from '@/store'
import { inWords, quantity } from './presenters'

/** What an application asks for: to become a project's channel merchant, or a member of one. */
export const APPLICATION = { merchant: 1, member: 2 } as const

/** Firms do not report clients themselves: they become channel merchants, whose members do. */
export const isFirm = () => ['agency', 'company'].includes(useUsersStore().getUserinfoAccount)

/** "8000元/套", "1.5%" or "待定". */
export const commissionText = ({ commission, commission_type }: DistributionRecord) =>
  inWords(quantity(commission, Number(commission_type) === 2 ? '%' : '元/套', '待定'))
