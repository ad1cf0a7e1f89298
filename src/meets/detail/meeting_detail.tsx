import { detailScreen } from '../../core/kit/details/detail_screen'
import { meetingDetails } from './meeting_details'

/** One meeting of the revised edition. */
export default detailScreen(meetingDetails)
