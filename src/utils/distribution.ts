/** Helpers for distribution, in which agencies and brokers sell the homes of a project for a commission. */
import type { DistributionRecord } from '@/api/records/distribution'
import { useUsersStore } from '@/store'
import { inWords, quantity } from './presenters'

/** The types of applications, with the server's codes. */
export const APPLICATION = {
  /** A firm applies to sell a project's homes. */
  merchant: 1,
  /** A user applies to join such a firm. */
  member: 2,
} as const

/** Whether the user is logged in with a firm's own account. The firm's employees have accounts of other types. */
export const isFirm = () => ['agency', 'company'].includes(useUsersStore().getUserinfoAccount)

/** Returns the commission for a project's homes: "8000元/套", "1.5%", or "待定" if it is not known yet. */
export const commissionText = ({ commission, commission_type }: DistributionRecord) =>
  inWords(quantity(commission, Number(commission_type) === 2 ? '%' : '元/套', '待定'))
