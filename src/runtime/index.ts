/** The page runtime: page stack, page events, title bar, toasts and dialogs. */
export {
  closeUnder,
  currentPage,
  onBackKey,
  openPages,
  refetchIfStale,
  resolveRoute,
  router,
  stack,
} from './navigation'
export {
  hideLoading,
  hideToast,
  blockUntilSettled,
  namedOverlay,
  waitWithTimeout,
  previewImage,
  showActionSheet,
  showLoading,
  showModal,
  showToast,
  whenSettled,
} from './overlays'
export type { ModalOptions, PreviewOptions, ToastOptions } from './overlays'
export {
  onHide,
  onLoad,
  onPageScroll,
  onPullDown,
  onReachBottom,
  onRefetch,
  onShow,
  onUnload,
  tabPaths,
  usePage,
  type Page,
} from './page'
export { default as PagePart } from './page-part.vue'
export { bottomWatcher, isUnfilledBy } from './reach-bottom'
export { addressOf, rawQuery } from './route'
export type { Given, Location, PageRoute, Query, QueryInput, RouteName, RouteRecord } from './route'
export { default as TitleBar } from './title-bar.vue'
export { afterFrame, inNewTask, whenIdle } from './idle'
