export { controlFormArr, type ControlKey } from './control-keys'
export { useGlobalStore, type GlobalControl } from './global'
export { useImStore, type ChatPartner, type FastTip, type FyData, type ImStatus } from './im'
export { useUsersStore } from './users'
