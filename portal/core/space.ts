import type { Context } from './context'

/** A place in the app that the site's editors fill: a banner, a block of the home page, an advert. */
export interface Space {
  uid: string
  title: string
  /** The link to more: "title|link|icon". */
  jump_url?: string
  /** Its items, in order. A space inside a project finds the project in `context.query.inner_object_id`. */
  items: (context: Context) => object[]
}
