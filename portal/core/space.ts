import type { Context } from './context'

/** A place in the app that the site's editors fill: a banner, a block of the home page, an advert. */
export interface Space {
  uid: string
  title: string
  /** The "more" link: "title|link|icon". */
  jump_url?: string
  /** Returns the items in order. `context.query.inner_object_id` is the id of the project that contains the space. */
  items: (context: Context) => object[]
}
