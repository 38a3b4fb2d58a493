export { controlFormArr, type ControlKey } from './control-keys'
export { useGlobalStore, type GlobalControl } from './global'
export { useImStore, type ChatPartner, type Delivery, type FastTip, type FyData } from './im'
export { useUsersStore } from './users'
