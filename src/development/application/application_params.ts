import { type Check, filled } from '../../core/client/form_check'
import { same } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import type { LabelRow } from '../../core/kit/display/label_rows'
import type { ApplicantRecord, PlaceRecord } from '../application_record'

/** What somebody has filled in, which the confirming screen shows once more and sends. */
export type ApplicationParams = Record<
  | ('_id' | 'name' | 'sex' | 'nation' | 'userId' | 'birthday' | 'educational' | 'task' | 'academicTitle' | 'address')
  | ('bumenId' | 'branchName')
  | PlaceField
  | `${PlaceField}Id`,
  string
>

const parts = ['dProvince', 'dCity', 'dDistrict'] as const

/** The two places by their records, each as province, city and district. A division's id has its name and "Id". */
export const places = [
  { label: '籍贯', record: 'nativePlace', fields: ['selectJG_Pro', 'selectJG_City', 'selectJG_A'] },
  { label: '出生地', record: 'homeplace', fields: ['selectCSD_pro', 'selectCSD_city', 'selectCSD_A'] },
] as const
type PlaceField = (typeof places)[number]['fields'][number]

export const placeChecks: readonly Check[] = places.flatMap(({ label, fields }) =>
  ['省份', '地级市', '地区'].map((part, at) => [fields[at], `请选择${label}的${part}`] as const),
)

/** A place that has not been told is left as it is. */
export const storedPlaces = (user: ApplicantRecord): Partial<ApplicationParams> =>
  Object.fromEntries(
    places.flatMap(({ record, fields }) => {
      const place = user[record]
      if (!place?.dProvince) return []
      return parts.flatMap((part, at) => [
        [fields[at], place[part] ?? ''],
        [`${fields[at]}Id`, place[`${part}Id`] ?? ''],
      ])
    }),
  )

const placeName = (place?: PlaceRecord) => parts.map(part => place?.[part] ?? '').join(' ')

/** What has been told about somebody's life, as rows to read. */
export const applicantRows = (user: ApplicantRecord, birthday: LabelRow[] = []): LabelRow[] => [
  ['姓名', user.name],
  ['性别', filled(user.gender) && (same(user.gender, 0) ? '男' : '女')],
  ['民族', user.volk],
  ['身份证号码', user.userID],
  ...birthday,
  ['学历', user.education],
  ['职务', user.perAdminInformation?.dutiesName],
  ['职称', user.perAdminInformation?.positionTitle],
  ...places.map(({ label, record }) => [label, placeName(user[record]).trim()] as const),
  ['家庭住址', user.address],
]

/** The user record that an application makes. */
export function applicantOf(params: Partial<ApplicationParams>): Partial<ApplicantRecord> {
  const { _id, name, sex, nation, userId, birthday, educational, task, academicTitle, address } = params
  const placeOf = (fields: readonly PlaceField[]) =>
    Object.fromEntries(
      parts.flatMap((part, at) => [
        // An id that nobody knows erases none.
        [`${part}Id`, params[`${fields[at]}Id`] || undefined],
        [part, params[fields[at]] ?? ''],
      ]),
    )
  return {
    _id,
    name,
    gender: Number(sex ?? 0),
    volk: nation,
    userID: userId,
    birthday,
    education: educational,
    perAdminInformation: { dutiesName: task, positionTitle: academicTitle },
    address,
    bumenId: params.bumenId,
    bumenName: params.branchName,
    ...Object.fromEntries(places.map(({ record, fields }) => [record, placeOf(fields)])),
  }
}

/** A record inside the record sends each of its fields by itself, such as "nativePlace.dCity". */
export const flat = (record: object): Fields =>
  Object.fromEntries(
    Object.entries(record).flatMap(([name, value]) =>
      typeof value === 'object'
        ? Object.entries(value).map(([part, text]) => [`${name}.${part}`, text])
        : [[name, value]],
    ),
  )
