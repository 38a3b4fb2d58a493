import { list, type Endpoints } from '../../core'
import { prizes, REDEEM_TITLES } from '../../office/prizes'

export const luckyDraws: Endpoints = {
  'GET lottery/winning/list': list(prizes, {
    view: (prize) => ({ ...prize, redeem_status_title: REDEEM_TITLES[prize.redeem_status] }),
  }),
}
