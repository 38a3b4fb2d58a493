import viewIntention from './view_intention'

/**
 * The form to ask for a project's remaining homes, or for the prices of sold ones. For the server, these are categories
 * of subscriptions, too.
 */
export default viewIntention
