/*
 * Lists the birthdays and opens the one that is tapped. usePages fetches the records, PagedList
 * draws them through row, and a line above the list shows the date taken from the first record.
 */
import { defineComponent } from 'vue'
import { Icon } from '../../core/kit/display/icon'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { BirthdayFace } from './birthday_face'
import { IntegrityPage, useIntegrityVek } from './integrity_page'
import type { BirthdayListItem, BirthdayParams } from './integrity_record'

/** The members who joined the party on this day of a year. */
export default defineComponent(() => {
  const vek = useIntegrityVek()
  const birthdays = usePages<BirthdayListItem>(vek, 'app/polityBirth/queryUser', undefined, {
    once: true,
    nowait: false,
    method: 'GET',
  })
  // The id that is passed on belongs to the birthday, not to the member, and travels as name
  // because BirthdayParams carries it there.
  const row = (item: BirthdayListItem) => (
    <button
      key={item._id}
      type="button"
      class="flex min-h-16 w-full items-center gap-3 border-b border-line px-4 py-2 text-left"
      onClick={() => vek.open('birthday-index', { name: item._id } satisfies BirthdayParams)}
    >
      <BirthdayFace class="size-11" person={item} />
      <span class="min-w-0 flex-1 wrap-anywhere">{item.userName}</span>
      <Icon name="next" class="text-faint" />
    </button>
  )
  // The date line waits for at least one item, since it reads items[0] without a further check.
  return () => (
    <IntegrityPage title="政治生日">
      {birthdays.items.length > 0 && (
        <p class="bg-ground px-4 py-2.5 text-sm text-muted">时间: {birthdays.items[0].createTime}</p>
      )}
      <PagedList pages={birthdays} row={row} />
    </IntegrityPage>
  )
})
