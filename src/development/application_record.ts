import type { UserRecord } from '../core/client/records'

/** A place as province, city and district. */
export interface PlaceRecord {
  dProvinceId?: string
  dProvince?: string
  dCityId?: string
  dCity?: string
  dDistrictId?: string
  dDistrict?: string
}

/** What somebody who applies for membership has told about themselves. */
export interface ApplicantRecord extends UserRecord {
  volk?: string
  userID?: string
  birthday?: string
  education?: string
  address?: string
  perAdminInformation?: { dutiesName?: string; positionTitle?: string }
  /** Where the family comes from, and where the person was born. */
  nativePlace?: PlaceRecord
  homeplace?: PlaceRecord
}

/** A province, city or district to choose. */
export interface DivisionItem {
  _id: string
  name: string
}
