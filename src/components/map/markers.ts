import * as L from 'leaflet'
import type { Id } from '@/types/envelope'
import { toPair, type MapMarker } from './places'

/** Answers what draws a list of markers in place of the one before. */
export function drawMarkers(map: L.Map, onTap: (id: Id) => void) {
  const drawn = new Map<Id, { row: MapMarker; marker: L.Marker }>()

  function draw(id: Id, row: MapMarker, at: L.LatLngTuple) {
    const before = drawn.get(id)
    if (before?.row === row) return
    const { icon = '/static/image/marker.png', size = 40, anchor = [0.5, 0.9], label } = row
    const options = {
      icon: L.icon({
        iconUrl: icon || '/static/image/marker.png',
        iconSize: [size, size],
        iconAnchor: [size * anchor[0], size * anchor[1]],
        className: 'map-marker',
      }),
    }
    const marker =
      before?.marker ??
      L.marker(at, options)
        .on('click', () => onTap(id))
        .addTo(map)
    // A larger one lies above the others.
    marker.setZIndexOffset(size * 100)
    // The picture stays the same element, so that a new size grows.
    if (before) marker.setLatLng(at).setIcon(options.icon).unbindTooltip()
    if (label) {
      // A text would be taken as markup.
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
    const placed = rows.flatMap((row, index) => {
      const at = toPair(row)
      return at ? [{ id: row.id ?? index, row, at }] : []
    })
    const kept = new Set(placed.map(({ id }) => id))
    for (const [id, { marker }] of drawn) {
      if (kept.has(id)) continue
      marker.remove()
      drawn.delete(id)
    }
    for (const { id, row, at } of placed) draw(id, row, at)
  }
}
