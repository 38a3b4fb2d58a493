/** Wraps the map library. This is a separate file, so that the library is only loaded with the first map. */
import { map as leafletMap, polygon, tileLayer, type LatLng, type LatLngTuple, type Polygon } from 'leaflet'
import 'leaflet/dist/leaflet.css'
import { setting } from '@/setting'
import type { MapPoint } from '@/utils/geo'
import type { MapRegion } from './marker'

const toLatLng = ({ latitude, longitude }: MapPoint): LatLngTuple => [latitude, longitude]
const toPoint = ({ lat, lng }: LatLng): MapPoint => ({ longitude: lng, latitude: lat })

interface Listeners {
  /** The positions on the marker layer have changed. Not called for a drag, which moves the whole layer. */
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
    // Fading would update the styles of all tiles in every frame while a drag loads new ones.
    fadeAnimation: false,
    // The window is also resized by the keyboard of a page above this one.
    trackResize: false,
  })
  tileLayer(setting.MAP_TILE_URL, { updateWhenIdle: false, updateWhenZooming: false }).addTo(map)
  map.on('zoom zoomanim viewreset', listeners.rescale).on('moveend', listeners.rest)

  let outline: Polygon | undefined

  return {
    markerLayer: map.getPane('markerPane')!,
    /** Returns the position of a point on the marker layer, in pixels. */
    pixelsOf: (point: MapPoint) => map.latLngToLayerPoint(toLatLng(point)),
    moveTo: (point: MapPoint, scale?: number) => void map.setView(toLatLng(point), scale),
    /**
     * Zooms out until all points are visible, with `room` pixels around them. The zoom level need not be an integer.
     */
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
      outline = polygon(points.map(toLatLng), {
        color: 'var(--brand)',
        weight: 2,
        fillColor: '#000000',
        interactive: false,
      })
      outline.addTo(map)
    },
    resize: () => void map.invalidateSize(),
    // Delayed, because the timer of a running zoom would access layers that have been removed.
    close: () => void setTimeout(() => map.remove(), 300),
  }
}

export type DrawnMap = ReturnType<typeof createMap>
