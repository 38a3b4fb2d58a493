export { viewings } from './appointments'
export { enquiries } from './enquiries'
export { clientBook } from './client-book'
export { staff } from './staff'
