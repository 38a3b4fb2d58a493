import { showcaseOrders } from '../../portal/office/orders'
import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'mainIndex', address: '/main/index', as: 'agent', shows: '高级经纪人' },
  { route: 'mainUserinfoUserinfo', address: '/main/userinfo', as: 'agent', shows: '138****0011' },
  { route: 'mainUserinfoSet', address: '/main/userinfo/set', shows: '© ' },
  { route: 'mainLoginLogin', address: '/main/login', shows: '手机快捷登录' },
  { route: 'mainLoginLogintel', address: '/main/logintel', shows: '获取验证码' },
  { route: 'mainLoginLoginpwd', address: '/main/loginpwd', shows: '立即登录' },
  { route: 'mainRegister', address: '/main/register', shows: '获取验证码' },
  { route: 'mainRegisterForget', address: '/main/forget', shows: '立即找回' },
  { route: 'mainBind', address: '/main/bind', shows: '立即绑定' },
  { route: 'mainWalletWallet', address: '/main/wallet', as: 'agent', shows: '500.00', stillShows: '充值账户' },
  { route: 'mainWalletPay', address: '/main/wallet/pay', as: 'agent', shows: '确定充值' },
  { route: 'mainOrderList', address: '/main/order/list', as: 'agent', shows: '29.70元' },
  { route: 'mainPayPay', address: `/main/pay?order_no=${showcaseOrders.unpaid}`, as: 'agent', shows: '29.70' },
] satisfies TourRow[]
