import viewIntention from './view_intention'

/** Asks for a project's remaining homes or deal prices: a subscription of another category. */
export default viewIntention
