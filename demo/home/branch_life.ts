import { type Endpoints, page } from '../answers'
import { notices } from '../custom_pages/module_events'

/** What the members of the revised edition are told of the group's notices. */
export const branchLife: Endpoints = {
  'noticeDetail/myNoticeDetailList': ({ tenant, fields }) =>
    page(notices(tenant), fields, ({ _id, newNotice }) => ({
      ...{ _id, noticeId: _id, noticeTitle: newNotice.title, mtype: 0 },
    })),
}
