/*
 * Serves maps of branches, a search for places and the pictures the map is made of. A map keeps
 * only the ids of its parent organisations; the branches below them are looked up when it is
 * opened. Positions, addresses and pictures are computed from ids or tile numbers, so the same
 * request gives the same picture each time.
 */
import type { MapBranch, MapRecord } from '../../src/statistic/maps/map_record'
import { anyone, byId, collection, type Endpoints, result } from '../answers'
import { svg } from '../phone/files'

/** Each map shows the branches below some of the general branches. */
export const maps = collection(tenant => {
  // Takes the children of the first organisation at the top, so there has to be at least one.
  const general = tenant.below(tenant.below('0')[0]._id).map(({ _id }) => _id)
  return [
    { _id: tenant.newId(), name: '江岸集团党建地图', parents: general },
    { _id: tenant.newId(), name: '港区党组织分布图', parents: general.slice(1, 3) },
  ]
})

const streets = ['沿江大道', '建设路', '港口一路', '解放街', '科技园路']

export const branchMaps: Endpoints = {
  'app/djMap/findAllMap': ({ tenant }) => result(maps(tenant).map(({ _id, name }): MapRecord => ({ _id, name }))),
  'app/djMap/findMapBumenById'({ tenant, fields }) {
    const { parents } = byId(maps(tenant), fields.mapId)
    return result(
      parents.flatMap(tenant.below).map(({ _id, name }): MapBranch => {
        // Ids have to be numeric, as position and address derive from them. Id 12 gives longitude
        // 114.28 + 0.044, latitude 30.55 + 0.032 and number 12 % 90 + 6 = 18 in the third street.
        const at = Number(_id)
        const [contact] = tenant.members(_id)
        const place = [114.28 + ((at * 37) % 100) / 1000, 30.55 + ((at * 61) % 100) / 1000] as const
        const address = `${streets[at % streets.length]}${(at % 90) + 6}号`
        // A tuple, so the order of the values is what gives them their meaning; a missing contact
        // leaves empty texts.
        return [...place, name, '', address, contact?.name ?? '', contact?.phone ?? '']
      }),
    )
  },
  'app/djMap/findMapById': ({ tenant }) => result(maps(tenant).map(({ _id, name }): MapRecord => ({ _id, name }))),
  /** The streets of the town, one beside the other. */
  'demo/placeSearch': anyone(({ fields: { text } }) => {
    // Matches both ways, so part of a street name or a full address with a number will do. An
    // empty text matches nothing.
    const at = streets.findIndex(street => text && (street.includes(text) || text.includes(street)))
    return at < 0 ? {} : { name: streets[at], longitude: 114.29 + at * 0.02, latitude: 30.56 + at * 0.015 }
  }),
  /** One picture of the map: streets that go on in its neighbours, a park and a pond. */
  'demo/mapTile': anyone(({ fields: { x, y } }) => {
    // Varies the park and the pond from tile to tile: x 4 and y 0 give 28, so the park starts at
    // 92 and there is a pond.
    const at = Number(x) * 7 + Number(y) * 13
    const road = (line: string, width: number) => `<path d="${line}" stroke="#fff" stroke-width="${width}"/>`
    // Roads run from edge to edge at the same offsets in every tile, which is what makes them
    // meet.
    const streets = road('M0 60H256M150 0V256', 14) + road('M0 190H256M40 0V256', 6)
    const park = `<rect x="52" y="${72 + (at % 3) * 20}" width="80" height="60" rx="8" fill="#cfe5c6"/>`
    const pond = at % 4 ? '' : '<ellipse cx="205" cy="125" rx="34" ry="24" fill="#b9d8ee"/>'
    return svg(
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 256 256"><rect width="256" height="256" fill="#eeece6"/>${park}${pond}${streets}</svg>`,
    )
  }),
}
