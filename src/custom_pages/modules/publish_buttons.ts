import type { FunctionRecord } from '../../core/kit/modules/module_tiles'
import type { Params } from '../../platform/windows/windows'

export interface PublishButton {
  label: string
  /** Path of the form below the classic folder. */
  page: string
  params: (category: FunctionRecord) => Params
}

const published = ({ _id, name, functionType, frameworkType, actCode }: FunctionRecord): Params => ({
  type: frameworkType,
  functionType,
  categoryId: _id,
  classifystateText: name,
  womanlaunch: `${actCode}Manage`,
})

/** 1 for a meeting to come, 2 for one already held. */
const meeting =
  (modelType: number) =>
  ({ _id, name, frameworkType, actCode }: FunctionRecord): Params => ({
    type: frameworkType,
    classifystate: _id,
    classifystateText: name,
    modelType,
    actCode,
  })

const notice = ({ _id, actCode, frameworkType }: FunctionRecord): Params => ({ classsid: _id, actCode, frameworkType })

const publish = (page: string, params = published): PublishButton => ({ label: '发布', page, params })
const activity = publish('theme/activity/launch')

/** What everybody may publish, by the kind of the category. */
const free: Record<number, PublishButton[]> = {
  5: [publish('theme/interaction/publish')],
  13: [publish('theme/consultation/mailboxNew')],
}

/** What only those may publish who manage the category. */
const managed: Record<number, PublishButton[]> = {
  3: [activity],
  4: [
    { label: '补录', page: 'theme/meets/addoldmeets/launch', params: meeting(2) },
    publish('theme/meets/launch', meeting(1)),
  ],
  6: [activity],
  7: [publish('theme/activity/upban')],
  11: [publish('manage/inform/launch', notice)],
}

export function publishButtons(
  { functionType, actCode }: FunctionRecord,
  manages: (actCode: string) => boolean,
): PublishButton[] {
  return free[functionType] ?? (manages(actCode) ? managed[functionType] : undefined) ?? []
}

/** Where meetings already held can't be added. */
export const publishOnly: typeof publishButtons = (category, manages) =>
  publishButtons(category, manages).filter(({ label }) => label === '发布')
