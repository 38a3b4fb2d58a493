import moment from './moment'

/** An agency posts as any member does. */
export default moment
