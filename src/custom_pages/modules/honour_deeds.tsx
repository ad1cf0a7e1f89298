/*
 * Shows what one honour record tells of a person's or a department's deeds. The activityid among
 * the page's parameters is sent as outcomeId, and the record that comes back feeds both the head
 * and the section below it. The person prop picks the head: a small avatar beside the text, or a
 * picture across the full width.
 */
import { defineComponent } from 'vue'
import { storedAddress } from '../../core/client/stored_files'
import { useVek } from '../../core/client/vek'
import { Avatar } from '../../core/kit/display/avatar'
import { Icon } from '../../core/kit/display/icon'
import { RichText } from '../../core/kit/display/rich_text'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { Section } from '../../core/kit/page/section'
import type { HonourParams, HonourRecord } from '../rows/honour_row'

/**
 * A record without objectiveName gets the bare heading 事迹材料, not one that starts with "undefined".
 */
const heading = ({ objectiveName }: HonourRecord) => `${objectiveName ?? ''}事迹材料`
/**
 * The paragraph is there even without a time; only its text is left out.
 */
const day = ({ fromtRecordTime }: HonourRecord) => (
  <p class="text-sm text-muted">{fromtRecordTime && `（${fromtRecordTime}）`}</p>
)

const personHead = (honour: HonourRecord) => (
  <div class="flex items-center gap-4 p-4">
    <Avatar class="size-20" fileId={honour.userimage} />
    <div class="min-w-0 flex-1">
      <h2 class="text-lg leading-snug font-bold">{heading(honour)}</h2>
      <p class="mt-1">{honour.name}</p>
      {day(honour)}
    </div>
  </div>
)

/**
 * The award icon fills a box of the same shape as the picture, so what stands below keeps its
 * place either way.
 */
const departmentHead = (honour: HonourRecord) => (
  <>
    <div class="p-4 text-center">
      <h2 class="text-lg leading-snug font-bold">{heading(honour)}</h2>
      {day(honour)}
    </div>
    {honour.userimage ? (
      <img class="aspect-video w-full object-cover" src={storedAddress(honour.userimage)} alt="" />
    ) : (
      <div class="grid aspect-video w-full place-items-center bg-theme-soft text-theme *:size-16">
        <Icon name="award" />
      </div>
    )}
  </>
)

/** What an honoured person or department has done. */
export default defineComponent({
  props: { person: Boolean },
  // Taken apart here, person is read once; a later change of the prop is not followed.
  setup({ person }) {
    const vek = useVek()
    const { activityid: outcomeId } = vek.params<HonourParams>()
    const honour = useRecord<HonourRecord>(vek, 'reuseOutcome/findById', { outcomeId })
    const deeds = (found: HonourRecord) => (
      <>
        {person && (
          <div class="mb-3 text-center">
            <h3 class="font-medium">{heading(found)}</h3>
            {day(found)}
          </div>
        )}
        {found.explain ? <RichText markup={found.explain} /> : <p class="py-6 text-center text-muted">没有事迹</p>}
      </>
    )
    // Head and deeds are built only once honour.value is set, so the functions above can count on
    // a record.
    return () => (
      <Page title="事迹" missing={!honour.value}>
        {honour.value && (person ? personHead : departmentHead)(honour.value)}
        <Section title="主要事迹">{honour.value && deeds(honour.value)}</Section>
      </Page>
    )
  },
})
