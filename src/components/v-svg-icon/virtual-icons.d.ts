/** Made by `scripts/icon-drawings.ts` from the table of icons: each icon's SVG element, by its name. */
declare module 'virtual:icons' {
  const drawings: Record<string, string>
  export default drawings
}

/** The same for the icons of the home page's first screen. */
declare module 'virtual:first-icons' {
  const drawings: Record<string, string>
  export default drawings
}
