/** Whether the tour can also run in WebKit. */
export function hasWebKit(): boolean
