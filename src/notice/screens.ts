import { type Screens, screen } from '../core/kit/screens'

const scanner = () => import('../core/kit/tickets/ticket_scanner')

const activityDetail = () => import('./activities/activity_details')
const activityForm = () => import('./activities/activity_forms')
const enrolledPeople = () => import('./activities/enrolled_people')

export default {
  'gaiban/manage/activityList': screen(() => import('./activities/activity_list')),
  'gaiban/manage/activitylaunch': screen(activityForm, { form: 'revisedLaunch' }),
  'gaiban/manage/activityDetail': screen(activityDetail, { detail: 'revised' }),
  'gaiban/manage/activityEnrollDetail': screen(enrolledPeople, { personPage: '../mine/userSelf.html' }),
  'gaiban/manage/activityErweimaTool': screen(scanner, { kind: 'activity' }),
  'gaiban/manage/activitypublishday': screen(activityForm, { form: 'revisedRecord' }),
  'dy/theme/activity/launch': screen(activityForm, { form: 'classicLaunch' }),
  'dy/theme/activity/upban': screen(activityForm, { form: 'topicPost' }),
  'dy/theme/activity/secondList': screen(() => import('./activities/topic_list')),
  'dy/theme/activity/detail': screen(activityDetail, { detail: 'classic' }),
  'dy/theme/activity/applypeople': screen(enrolledPeople, { personPage: '../../mine/userSelf.html' }),
  'dy/theme/activity/activityErweimaTool': screen(scanner, { kind: 'classicActivity' }),
  'dy/theme/activity/record': screen(activityForm, { form: 'classicRecord' }),
} satisfies Screens
