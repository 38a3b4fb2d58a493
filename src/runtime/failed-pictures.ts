import { watch } from 'vue'
import { currentPage } from './navigation'

function reload() {
  for (const picture of document.querySelectorAll<HTMLImageElement>('img[src]:not(.page[data-shown=false] *)')) {
    const hasFailed = picture.complete && !picture.naturalWidth
    // Setting the URL starts a new request, even if the URL is the same.
    if (hasFailed) picture.setAttribute('src', picture.getAttribute('src')!)
  }
}

/** From now on, loads failed pictures again when the phone is online again or the user returns to their page. */
export function reloadFailedPictures() {
  addEventListener('online', reload)
  document.addEventListener('visibilitychange', () => document.hidden || reload())
  watch(currentPage, reload, { flush: 'post' })
}
