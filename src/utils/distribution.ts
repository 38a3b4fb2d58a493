/** Helpers for distribution, in which agencies and brokers sell the homes of a project for a commission. */
import type { DistributionRecord } from '@/api/records/distribution'
import { useUsersStore } from '@/store'
import { inWords, quantity } from './presenters'

/**
 * The types of applications for a project whose homes are sold for a commission. With `merchant`, a firm applies to
 * sell these homes. With `member`, a person applies to join one of the firms that sell them.
 */
export const APPLICATION = { merchant: 1, member: 2 } as const

/**
 * Whether the user's account belongs to a firm, such as an agency. Only firms can apply to sell the homes of a project.
 * The firm's own account cannot report clients (possible buyers), because its members do so with their accounts.
 */
export const isFirm = () => ['agency', 'company'].includes(useUsersStore().getUserinfoAccount)

/** Returns the commission for a project's homes: "8000元/套", "1.5%", or "待定" if it is not known yet. */
export const commissionText = ({ commission, commission_type }: DistributionRecord) =>
  inWords(quantity(commission, Number(commission_type) === 2 ? '%' : '元/套', '待定'))
