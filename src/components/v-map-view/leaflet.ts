/** All that the app asks of the map library. It is a file of its own so that it comes with the first map, not before. */
import { map as leafletMap, polygon, tileLayer, type LatLng, type LatLngTuple, type Polygon } from 'leaflet'
import 'leaflet/dist/leaflet.css'
import { setting } from '@/setting'
import type { MapPoint } from '@/utils/geo'
import type { MapRegion } from './marker'

const toLatLng = ({ latitude, longitude }: MapPoint): LatLngTuple => [latitude, longitude]
const toPoint = ({ lat, lng }: LatLng): MapPoint => ({ longitude: lng, latitude: lat })

interface Listeners {
  /** Points lie elsewhere on the marker layer now. Dragging moves the whole layer, and does not call this. */
  rescale(): void
  /** A move has ended. */
  rest(): void
}

export function createMap(element: HTMLElement, center: MapPoint, zoom: number, listeners: Listeners) {
  const map = leafletMap(element, {
    center: toLatLng(center),
    zoom,
    minZoom: 9,
    maxZoom: 18,
    zoomControl: false,
    attributionControl: false,
    // To fade tiles in, the library restyles them all in every frame while a drag brings new ones.
    fadeAnimation: false,
    // The window also changes its size for the keyboard of a page above this one.
    trackResize: false,
  })
  tileLayer(setting.MAP_TILE_URL, { updateWhenIdle: false, updateWhenZooming: false }).addTo(map)
  map.on('zoom zoomanim viewreset', listeners.rescale).on('moveend', listeners.rest)

  let outline: Polygon | undefined

  return {
    markerLayer: map.getPane('markerPane')!,
    /** A point's pixels on the marker layer. */
    pixelsOf: (point: MapPoint) => map.latLngToLayerPoint(toLatLng(point)),
    moveTo: (point: MapPoint, scale?: number) => void map.setView(toLatLng(point), scale),
    /** Moves out until the points show, with that many pixels around them. Gestures end at whole scales, this need not. */
    showAll(points: readonly MapPoint[], room: number) {
      map.options.zoomSnap = 0
      map.fitBounds(points.map(toLatLng), { padding: [room, room], maxZoom: map.getZoom(), animate: false })
      map.options.zoomSnap = 1
    },
    region(): MapRegion {
      const bounds = map.getBounds()
      return {
        scale: map.getZoom(),
        northeast: toPoint(bounds.getNorthEast()),
        southwest: toPoint(bounds.getSouthWest()),
      }
    },
    drawBoundary(points: readonly MapPoint[]) {
      outline?.remove()
      if (!points.length) return
      outline = polygon(points.map(toLatLng), { color: '#dd2222', weight: 2, fillColor: '#000000', interactive: false })
      outline.addTo(map)
    },
    resize: () => void map.invalidateSize(),
    // Later, or the timer of a zoom that is under way would reach for layers that are gone.
    close: () => void setTimeout(() => map.remove(), 300),
  }
}

export type DrawnMap = ReturnType<typeof createMap>
