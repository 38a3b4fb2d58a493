/** The SVG elements of all icons by name. `scripts/icon-drawings.ts` generates them from the table of icons. */
declare module 'virtual:icons' {
  const drawings: Record<string, string>
  export default drawings
}

/** The same for the icons of the home page's first screen. */
declare module 'virtual:first-icons' {
  const drawings: Record<string, string>
  export default drawings
}
