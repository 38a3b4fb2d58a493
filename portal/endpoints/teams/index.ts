export { projectAdvisers } from './advisers'
export { agencyBrokers } from './agencies'
