/** What the page of a member is opened with. */
export interface PersonParams {
  userId?: string
}
