/*
 * Serves the materials for buyers, as a list with a category filter and singly.
 */
import { materials } from '../../city/materials'
import { get, list, type Endpoints } from '../../core'

export const buyerMaterials: Endpoints = {
  'GET house-material/list': list(materials, { by: ['category'] }),
  'GET house-material/get': get(materials),
}
