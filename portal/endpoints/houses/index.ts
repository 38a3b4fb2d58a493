export { projects } from './projects'
export { enrolments } from './enrolments'
