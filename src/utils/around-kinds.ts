/** What can be looked for around a place. The name is the search word; the position travels in addresses. */
export const AROUND_KINDS = [
  { name: '交通', icon: 'icontraffic', color: 'var(--blue)' },
  { name: '教育', icon: 'iconschool', color: '#7c5cf0' },
  { name: '医疗', icon: 'iconhospital', color: 'var(--brand)' },
  { name: '商业', icon: 'iconshop', color: 'var(--green)' },
  { name: '餐饮', icon: 'iconfood', color: 'var(--orange)' },
] as const
