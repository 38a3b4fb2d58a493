/** The features of the demo portal, a line each. */
export { controls } from './controls'
export { session } from './session'
export { site } from './site'
export { pictures } from './pictures'
