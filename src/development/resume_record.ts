/** A stage of study or work. Months are written as "2019-09". */
export interface ResumeExperience {
  _id: string
  resId: string
  startStr: string
  endStr: string
  company: string
  service: string
  /** Somebody who can confirm it. */
  reterence: string
}

export interface ResumeMember {
  _id: string
  resId: string
  memUserName: string
  memCompany: string
  memService: string
  /** How they are related to the applicant. */
  nexus: string
  memPolitical: string
}

/** The applicant's life, their family, and what they were rewarded or punished for. */
export interface ResumeRecord {
  _id: string
  /** The development record that it belongs to. */
  recrutId: string
  userAbout?: string
  /** 1: handed in, and closed to changes. */
  type?: number
  experiences: ResumeExperience[]
  memberships: ResumeMember[]
}
