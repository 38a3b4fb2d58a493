export { mapProvider } from './provider'
export { mapSearch } from './search'
