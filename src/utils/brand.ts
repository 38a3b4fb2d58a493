/** Returns the accent colour, for charts and posters. Everything else can use `var(--brand)`. */
export const brandColor = () => getComputedStyle(document.documentElement).getPropertyValue('--brand')
