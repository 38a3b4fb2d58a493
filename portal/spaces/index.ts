/** The push spaces of the demo portal. */
export { adverts } from './adverts'
export { guide } from './guide'
export { projectContent } from './project-content'
export { suggestions } from './suggestions'
export { home } from './home'
export { communityContent } from './community-content'
export { discover } from './discover'
