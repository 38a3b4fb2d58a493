import moment from './moment'

/** A sales office posts as any member does. */
export default moment
