/*
 * Lets the user add pictures, and with `text` set also minutes, to the meeting named by
 * `upmeetid`. The picture list and the text are held here until the save, which first makes sure
 * that there is something to send and then passes both to the shared submission. That one calls
 * back for the fields, with the pictures sorted into added and kept ones, and for the closing
 * step.
 */
import { Field } from 'vant'
import { defineComponent, type PropType, ref } from 'vue'
import type { DataResult } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { plainText } from '../../core/kit/display/plain_text'
import { PictureField, usePictures } from '../../core/kit/forms/picture_field'
import { RichEditor } from '../../core/kit/forms/rich_editor'
import { useSubmission } from '../../core/kit/forms/submission'
import { textTools } from '../../core/kit/forms/text_tools'
import { Page } from '../../core/kit/page/page'
import { Section } from '../../core/kit/page/section'
import type { MeetingApi, MeetingRecord } from '../meeting_record'
import { finish } from '../submit'

/** Adds scene photos to a meeting that has been held, or minutes with pictures. */
export default defineComponent({
  props: {
    meetings: { type: String as PropType<MeetingApi>, required: true },
    title: { type: String, required: true },
    /** Minutes are written, too, as plain or as formatted text. */
    text: String as PropType<'plain' | 'formatted'>,
    /** The photos that are there already can be kept or removed; the others only add. */
    stored: Boolean,
    addFirst: Boolean,
    /** Said when there is nothing to save. */
    empty: { type: String, default: '请至少选择一张图片上传！' },
    /** Said to a further save while one is under way. */
    busy: { type: String, required: true },
  },
  setup(props) {
    const vek = useVek()
    const conferId = vek.param('upmeetid')
    const pictures = usePictures(vek)
    const submit = useSubmission(vek, props.busy)
    const text = ref('')
    // Whoever added to a set that did not load would replace it.
    const ready = ref(!props.stored)

    // Until the stored photos have arrived, `ready` is false, so the page counts as missing and
    // has no save button. An answer without data leaves it that way.
    if (props.stored) {
      vek.ajax<DataResult<MeetingRecord>>(`${props.meetings}findById`, { conferId }, answer => {
        if (!answer?.data) return
        pictures.show(answer.data.conferImages, answer.data.conferImagesUrls)
        ready.value = true
      })
    }

    function save(): void {
      // Serves the emptiness test only: formatted text is judged by its plain text, and plain text
      // without the blanks around it. When `text` is not set this is empty, and the pictures alone
      // decide.
      const written = props.text === 'formatted' ? plainText(text.value) : text.value.trim()
      if (!pictures.list.length && !written) return vek.toast(props.empty)
      // Minutes and photos have different endpoints. `text` picks the endpoint here and the field
      // names below, so the two choices must stay in step.
      submit({
        endpoint: `${props.meetings}${props.text ? 'upRecord' : 'sceneUpfile'}`,
        pictures,
        // Added pictures come before the kept ones: added `a` with kept `b` and `c` gives `a,b,c`,
        // and no pictures give an empty string. The text goes out as entered, untrimmed and with
        // its markup.
        fields({ added, kept }) {
          const images = [...added, ...kept].join()
          return { conferId, ...(props.text ? { minImges: images, minCont: text.value } : { images }) }
        },
        failed: '上传失败',
        done: () => finish(vek, '上传成功'),
      })
    }

    const parts = {
      // Vue renders nothing for `false`, so the button appears only once `ready` is true.
      actions: () =>
        ready.value && (
          <button type="button" class="h-12 px-2" onClick={save}>
            保存提交
          </button>
        ),
      // With minutes, the title moves to the text section, and the picture section gets a plain
      // heading without the note on the number of pictures.
      default: () => (
        <>
          {props.text && (
            <Section title={props.title}>
              {props.text === 'formatted' ? (
                <RichEditor
                  value={text.value}
                  label={props.title}
                  tools={['source', ...textTools]}
                  onChange={markup => {
                    // The editor gets its value and reports changes through this callback, unlike
                    // the plain field with its `v-model`. Without the assignment the save would
                    // not see what was written.
                    text.value = markup
                  }}
                />
              ) : (
                <Field
                  v-model={text.value}
                  class="rounded-lg border border-line"
                  type="textarea"
                  rows="6"
                  autosize
                  placeholder="请输入...."
                />
              )}
            </Section>
          )}
          <Section title={props.text ? '图片' : props.title} note={props.text ? undefined : '图片最多支持9张'}>
            <PictureField pictures={pictures} addFirst={props.addFirst} />
          </Section>
        </>
      ),
    }
    return () => <Page title={props.title} missing={!ready.value} v-slots={parts} />
  },
})
