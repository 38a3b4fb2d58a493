import moment from './moment'

/** Agencies have the same form for posts as members. */
export default moment
