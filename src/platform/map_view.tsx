/*
 * Draws a Leaflet map with markers for places and a dot for a picked point. Both live in layer
 * groups that exist before the map and are added to it on mounting; afterwards watchers refill
 * them when the props change. A long press only reports its point through `onPick`: the dot moves
 * once the parent hands that point back as `picked`.
 */
import {
  circleMarker,
  control,
  divIcon,
  type Map as LeafletMap,
  layerGroup,
  map as makeMap,
  marker,
  popup,
  tileLayer,
} from 'leaflet'
import { defineComponent, onBeforeUnmount, onMounted, type SetupContext, shallowRef, watch } from 'vue'
import { settings } from '../settings'
import './map_view.css'

export interface MapPoint {
  longitude: number
  latitude: number
}

export interface MapPlace extends MapPoint {
  name: string
  /** What stands below the name when the marker is tapped. */
  lines: string[]
}

interface Props {
  places?: MapPlace[]
  /** Marked with a red dot. */
  picked?: MapPoint
  /** A long press picks a point. */
  onPick?: (point: MapPoint) => void
  /** Shows how long a kilometre is. */
  scale?: boolean
}

/**
 * The anchor is the pixel of the 44 px box that sits on the coordinate: the middle, near the foot,
 * where the pin has its tip. The popup opens 38 px above it, close to the pin's head.
 */
const pin = divIcon({
  className: 'map-pin',
  html: '<svg viewBox="0 0 24 24"><path fill="currentColor" stroke="#fff" d="M12 1.5a8 8 0 0 0-8 8c0 5.6 8 13 8 13s8-7.4 8-13a8 8 0 0 0-8-8Z"/><circle cx="12" cy="9.5" r="3" fill="#fff"/></svg>',
  iconSize: [44, 44],
  iconAnchor: [22, 42],
  popupAnchor: [0, -38],
})

/** Texts from the server are put in as texts. */
function windowOf({ name, lines }: MapPlace): HTMLElement {
  const content = document.createElement('div')
  const add = (tag: string, text: string) => {
    content.append(Object.assign(document.createElement(tag), { textContent: text }))
  }
  add('h2', name)
  for (const line of lines) add('p', line)
  return content
}

/** A map of the map service with markers; where there is no such service they stand as they lie to each other. */
export const MapView = defineComponent((props: Props, _: SetupContext) => {
  const area = shallowRef<HTMLElement>()
  // Set while tiles fail to load; the next tile that does load takes the notice away again.
  const bare = shallowRef(false)
  const markers = layerGroup()
  let map: LeafletMap | undefined
  // The view is fitted to the places once. Later lists change the markers but leave the map where
  // the user has moved it. An empty list does not count, so places that arrive late are still
  // fitted.
  let fitted = false

  function place(): void {
    const { places = [] } = props
    markers.clearLayers()
    for (const item of places) {
      const info = popup({ closeButton: false, maxWidth: 260 }).setContent(windowOf(item))
      marker([item.latitude, item.longitude], { icon: pin, title: item.name }).bindPopup(info).addTo(markers)
    }
    if (fitted || !places.length) return
    fitted = true
    const corners = places.map(({ latitude, longitude }): [number, number] => [latitude, longitude])
    // A single place has bounds without any extent, so `maxZoom` keeps the map from going in as
    // far as it can.
    map?.fitBounds(corners, { padding: [24, 48], maxZoom: 15, animate: false })
  }

  const dot = layerGroup()
  function mark(): void {
    dot.clearLayers()
    if (!map || !props.picked) return
    const point: [number, number] = [props.picked.latitude, props.picked.longitude]
    circleMarker(point, { radius: 9, color: '#fff', weight: 2, fillColor: '#e02020', fillOpacity: 1 }).addTo(dot)
    // A point already in sight, such as one just pressed, leaves the view alone; only one outside
    // it is brought to the middle.
    if (!map.getBounds().contains(point)) map.setView(point, 16)
  }

  // Leaflet remembers the size of its box and has to be told when the layout changes it.
  const sized = new ResizeObserver(() => map?.invalidateSize())
  onMounted(() => {
    map = makeMap(area.value!, { attributionControl: false, zoomControl: false })
    // The setting gives longitude first, Leaflet wants latitude first. A view must be set before
    // `mark` runs, because `getBounds` fails on a map without one.
    const [longitude, latitude] = settings.mapCentre
    map.setView([latitude, longitude], 13).addLayer(markers).addLayer(dot)
    // Leaflet reports a long touch as `contextmenu`, the same as a right click.
    map.on('contextmenu', ({ latlng }) => props.onPick?.({ longitude: latlng.lng, latitude: latlng.lat }))
    if (props.scale) control.scale({ imperial: false }).addTo(map)
    if (settings.mapTiles) {
      tileLayer(settings.mapTiles, { maxZoom: 18 })
        .on('tileload', () => {
          bare.value = false
        })
        .on('tileerror', () => {
          bare.value = true
        })
        .addTo(map)
    }
    place()
    mark()
    sized.observe(area.value!)
  })
  // Compares the list by reference: the parent has to pass a new array, as adding to the old one
  // would not redraw the markers.
  watch(() => props.places, place)
  watch(() => props.picked, mark)
  onBeforeUnmount(() => {
    // Stops first, so that no resize reaches a map that has been removed.
    sized.disconnect()
    map?.remove()
  })

  const zoom = (steps: number) => () => map?.setZoom(map.getZoom() + steps)
  const button = (label: string, sign: string, steps: number) => (
    <button type="button" class="grid size-11 place-items-center text-2xl" aria-label={label} onClick={zoom(steps)}>
      {sign}
    </button>
  )
  return () => (
    <div class="relative h-full">
      <div ref={area} class="map-view" />
      <div class="absolute right-3 bottom-6 divide-y divide-line rounded-lg bg-white shadow-md">
        {button('放大', '+', 1)}
        {button('缩小', '−', -1)}
      </div>
      {bare.value && (
        <p class="pointer-events-none absolute inset-x-3 top-3 rounded-lg bg-white/90 px-3 py-2 text-center text-sm text-muted">
          地图没有加载成功，标记仍按相对位置显示
        </p>
      )}
    </div>
  )
})
