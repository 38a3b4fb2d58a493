import { useSettings } from '../../components/market/market'

export type TopPicture = `control_m_yushou_${'bg' | 'chart_bg' | 'rank_bg'}`

/** Loads the pictures and share texts of the certificate pages. */
export const useCertificateSettings = () =>
  useSettings<TopPicture | `control_m_yushou_share_${'title' | 'desc' | 'icon'}`>('control_m_yushou')
