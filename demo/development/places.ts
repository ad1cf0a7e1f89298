import { areaList } from '@vant/area-data'
import type { ApplicantRecord, DivisionItem, PlaceRecord } from '../../src/development/application_record'
import type { Endpoints } from '../answers'
import type { Person } from '../tenant/tenant'

const { province_list: provinces, city_list: cities, county_list: districts } = areaList

/** The places whose ids begin as that of the one above them. */
const within = (list: Record<string, string>, above = '', digits = 0): DivisionItem[] =>
  Object.entries(list)
    .filter(([id]) => above.length === 6 && id.startsWith(above.slice(0, digits)))
    .map(([_id, name]) => ({ _id, name }))

/** The first district of a city that is written without its suffixes, as in "湖北武汉". */
function placeOf(address: string): PlaceRecord | undefined {
  const province = Object.entries(provinces).find(([, name]) => name.startsWith(address.slice(0, 2)))
  // Municipalities have one city, of which the address names a district.
  const below = within(cities, province?.[0], 2)
  const city = below.find(({ name }) => name.startsWith(address.slice(2))) ?? below[0]
  const all = within(districts, city?._id, 4)
  const district = all.find(({ name }) => name.startsWith(address.slice(2))) ?? all[0]
  if (!province || !district) return
  return {
    ...{ dProvinceId: province[0], dProvince: province[1], dCityId: city._id, dCity: city.name },
    ...{ dDistrictId: district._id, dDistrict: district.name },
  }
}

/** What is known of somebody's origin and work before they apply. */
export function applicantDetails({ nativeAddress, postName }: Person): Partial<ApplicantRecord> {
  if (!nativeAddress) return {}
  const place = placeOf(nativeAddress)
  const perAdminInformation = { dutiesName: '公有经济控制企业专业技术岗位', positionTitle: postName }
  return { perAdminInformation, nativePlace: place, homeplace: place }
}

export const places: Endpoints = {
  'division/queryProvince': () => Object.entries(provinces).map(([_id, name]) => ({ _id, name })),
  'division/queryCity': ({ fields }) => within(cities, fields.provinceId, 2),
  'division/queryDistrict': ({ fields }) => within(districts, fields.cityId, 4),
}
