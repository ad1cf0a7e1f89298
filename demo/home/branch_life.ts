import type { ActivityCard } from '../../src/home/branch_life'
import { type Endpoints, page } from '../answers'
import { activities } from '../custom_pages/module_events'

/** What the members of the revised edition are told of the group's activities. */
export const branchLife: Endpoints = {
  'manage/activity/findActivitys': ({ tenant, fields }) =>
    page(activities(tenant), fields, ({ _id, title, timeStr, banner, enrollTimes }): ActivityCard => {
      const { name, avatar } = tenant.people[Number(_id.slice(-3)) % tenant.people.length]
      return { _id, title, timeStr, banner, userName: name, avatar, times: enrollTimes * 7 }
    }),
}
