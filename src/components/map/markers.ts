import * as L from 'leaflet'
import type { Id } from '@/types/envelope'
import { toPair, type MapMarker } from './places'

/** Answers a function that draws a list of markers in place of the one before. */
export function drawMarkers(map: L.Map, onTap: (id: Id) => void) {
  const drawn = new Map<Id, { row: MapMarker; marker: L.Marker }>()

  function draw(id: Id, row: MapMarker, place: L.LatLngTuple) {
    const before = drawn.get(id)
    if (before?.row === row) return
    const { size = 40, anchor = [0.5, 0.9], label } = row
    const icon = L.icon({
      iconUrl: row.icon || '/static/image/marker.png',
      iconSize: [size, size],
      iconAnchor: [size * anchor[0], size * anchor[1]],
      className: 'map-marker',
    })
    const marker = before?.marker ?? L.marker(place, { icon })
    // A marker that is drawn already keeps its element, so that its size changes smoothly.
    if (before) marker.setLatLng(place).setIcon(icon).unbindTooltip()
    else marker.on('click', () => onTap(id)).addTo(map)
    // A larger one lies above the others.
    marker.setZIndexOffset(size * 100)
    if (label) {
      // Leaflet would take a string for markup.
      const text = document.createElement('span')
      text.textContent = label
      const offset = L.point(size * (0.5 - anchor[0]), -size * anchor[1])
      marker.bindTooltip(text, {
        permanent: true,
        direction: 'top',
        offset,
        className: 'map-label',
      })
    }
    drawn.set(id, { row, marker })
  }

  return (rows: MapMarker[]) => {
    const kept = new Set<Id>()
    rows.forEach((row, index) => {
      const place = toPair(row)
      if (!place) return
      const id = row.id ?? index
      kept.add(id)
      draw(id, row, place)
    })
    for (const [id, { marker }] of drawn) {
      if (kept.has(id)) continue
      marker.remove()
      drawn.delete(id)
    }
  }
}
