/** Maps of the organisation's branches. Field names are the server's. */

export interface MapRecord {
  _id: string
  name: string
}

/** In the coordinate system of the map service; the fourth value is shown nowhere. */
export type MapBranch = [
  longitude: number | string,
  latitude: number | string,
  name: string,
  note: string,
  address: string,
  contact: string,
  phone: string,
]

export interface MapParams {
  mapId: string
}
