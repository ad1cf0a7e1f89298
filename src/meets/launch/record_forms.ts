/*
 * Builds the forms for what is added after a meeting: scene photos and minutes, each in a classic
 * and a revised edition. The edition picks the endpoint root, the busy message and a picture
 * option from one table, and both builders complete the same save action with their own check and
 * target. The meeting is known only by the parameter `upmeetid`, which is sent as `conferId`.
 */
import { filled, type Rule } from '../../core/client/form_check'
import type { Vek } from '../../core/client/vek'
import { formScreen } from '../../core/kit/forms/form_screen'
import { storedPictures } from '../../core/kit/forms/picture_field'
import { type Action, form, type RecordForm, written } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { textTools } from '../../core/kit/forms/text_tools'
import { classicMeetings, type MeetingParams, type MeetingRecord, revisedMeetings } from '../meeting_record'

/**
 * The common part of the actions, not complete by itself: the builders spread it and add `checks`
 * and the `save` path.
 */
const save = {
  text: '保存提交',
  bar: true,
  bare: true,
  failed: '上传失败',
  done: finish('上传成功'),
} satisfies Partial<Action>

const editions = {
  classic: { meetings: classicMeetings, busy: '请勿重复提交！', addFirst: false },
  revised: { meetings: revisedMeetings, busy: '请稍等正在提交数据中！', addFirst: true },
}

/** Scene photos of a meeting that has been held. Those of a classic one are there, to be kept or removed. */
function photos(vek: Vek, edition: keyof typeof editions): RecordForm {
  const { meetings, busy, addFirst } = editions[edition]
  const conferId = vek.params<MeetingParams>().upmeetid
  // Loaded for the classic edition only. The revised form starts without pictures, so it holds
  // just those added in it.
  const stored = {
    endpoint: `${meetings}findById`,
    fields: { conferId },
    take: (meeting: MeetingRecord) => ({ images: storedPictures(meeting.conferImages, meeting.conferImagesUrls) }),
  } satisfies NonNullable<RecordForm['loads']>[number]
  return form({
    title: '现场图片',
    busy,
    start: { conferId },
    loads: edition === 'classic' ? [stored] : [],
    rows: [
      [{ kind: 'pictures', field: 'images', label: '现场图片', hint: '图片最多支持9张', addFirst, newFirst: true }],
    ],
    actions: [{ ...save, checks: [['images', '请至少选择一张图片上传！']], save: `${meetings}sceneUpfile` }],
  })
}

/** Minutes with pictures: plain text in the classic edition, formatted text in the revised one. */
function minutes(vek: Vek, edition: keyof typeof editions): RecordForm {
  const { meetings, busy, addFirst } = editions[edition]
  const classic = edition === 'classic'
  const label = classic ? '会议纪要' : '会议记录'
  // The minutes are plain text in one edition and editor markup in the other, so each needs its
  // own test for being empty.
  const says = classic ? filled : written
  // Passes when either part is there: empty minutes with one picture are accepted, and so are
  // minutes without pictures. The check is tied to `minCont`, so it has to read the pictures from
  // the draft.
  const some: Rule = (text, draft) => says(text) || filled(draft.minImges)
  return form({
    title: label,
    busy,
    start: { conferId: vek.params<MeetingParams>().upmeetid },
    rows: [
      [
        classic
          ? { kind: 'area', field: 'minCont', label, hint: '请输入....', lines: 6 }
          : { kind: 'editor', field: 'minCont', label, tools: ['source', ...textTools] },
      ],
      [{ kind: 'pictures', field: 'minImges', label: '图片', addFirst }],
    ],
    actions: [
      {
        ...save,
        checks: [['minCont', classic ? '请记录或图片至少上传一样！' : '请记录或者图片信息至少上传一样！', some]],
        save: `${meetings}upRecord`,
      },
    ],
  })
}

/** What is left of a meeting that has been held. */
export default formScreen({
  classicPhotos: vek => photos(vek, 'classic'),
  revisedPhotos: vek => photos(vek, 'revised'),
  classicMinutes: vek => minutes(vek, 'classic'),
  revisedMinutes: vek => minutes(vek, 'revised'),
})
