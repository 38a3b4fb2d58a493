export { reportedClients } from './client-reports'
