/** The features of the demo portal, a line each. */
export { controls } from './controls'
export { session } from './session'
export { site } from './site'
export { pictures } from './pictures'
export { verification } from './verification'
export { uploads } from './uploads'
export { templates } from './templates'
export { formSources } from './form-sources'
