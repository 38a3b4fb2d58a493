import moment from './moment'

/** Sales offices have the same form for posts as members. */
export default moment
