import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'mainSaleAdd', address: '/main/sale/add', as: 'agent', shows: '发布商铺出售信息' },
  { route: 'mainSaleShow', address: '/main/sale/show', as: 'agent', shows: '梯户比例' },
  { route: 'mainSaleSimple', address: '/main/sale/simple', as: 'agent', shows: '智能刷新' },
  { route: 'mainSaleList', address: '/main/sale/list', as: 'agent', shows: '滨江花园 通透四房' },
  { route: 'mainRentAdd', address: '/main/rent/add', as: 'agent', shows: '发布生意转让信息' },
  { route: 'mainRentShow', address: '/main/rent/show', as: 'agent', shows: '租赁方式' },
  { route: 'mainRentSimple', address: '/main/rent/simple', as: 'agent', shows: '置顶3天' },
  { route: 'mainRentList', address: '/main/rent/list', as: 'agent', shows: '整租 滨江花园 一房' },
] satisfies TourRow[]
