/** Made by `scripts/icon-files.ts` from the table of icons. */
declare module 'virtual:icon-names' {
  /** The icons that take the colour of the text around them. */
  export const tinted: ReadonlySet<string>
  /** The icons with colours of their own. */
  export const colored: ReadonlySet<string>
}
