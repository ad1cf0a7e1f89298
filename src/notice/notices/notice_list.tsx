/*
 * Shows one of the lists in `noticeLists`, chosen by the `list` prop when the component is set up.
 * The entry supplies everything specific: the endpoint and its fields, how a notice becomes a row,
 * and what a tap opens. Links to other lists and the button for publishing appear just for entries
 * that define them.
 */
import { defineComponent } from 'vue'
import { useClock } from '../../core/client/clock'
import { useRoles } from '../../core/client/roles'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { FloatButtons } from '../../core/kit/page/float_buttons'
import { Page } from '../../core/kit/page/page'
import { type NoticeList, noticeLists } from './notice_lists'
import type { NoticeParams } from './notice_record'
import { NoticeRow } from './notice_row'

interface Listed {
  _id: string
}

/** Notices that the user has received, the newest first. */
export default defineComponent((props: { list: keyof typeof noticeLists }) => {
  const vek = useVek()
  // The lists hold different records, so they are treated alike through the one field used here,
  // `_id`. The cast holds because each notice goes back to `line` and `opens` of the very entry
  // whose endpoint delivered it.
  const { title, endpoint, fields, line, opens, publish, others } = noticeLists[props.list] as NoticeList<Listed>
  const opened = vek.params<NoticeParams>()
  const notices = usePages<Listed>(vek, endpoint, () => fields?.(opened) ?? {}, { noload: true })
  // Roles are asked for only if the list can be published to; `publish` is fixed after setup, so
  // this condition cannot change later.
  const roles = publish && useRoles(vek)
  const clock = useClock(vek)

  return () => (
    <Page title={title} fixed>
      {others && (
        <nav class="flex flex-none divide-x divide-line border-b-8 border-ground">
          {others.map(({ label, icon, opens }) => (
            <button
              key={label}
              type="button"
              class="flex h-12 flex-1 items-center justify-center gap-2"
              onClick={() => vek.open(...opens)}
            >
              <Icon name={icon} class="size-5! text-theme" />
              {label}
            </button>
          ))}
        </nav>
      )}
      <div class="min-h-0 flex-1 overflow-y-auto pb-20">
        <PagedList
          pages={notices}
          empty="暂无通知"
          row={notice => (
            <NoticeRow key={notice._id} {...line(notice, clock())} onTap={() => vek.open(...opens(notice))} />
          )}
        />
      </div>
      {publish && roles && publish.may(roles, opened) && (
        <FloatButtons buttons={[{ label: '发布', onTap: () => vek.open(...publish.opens(opened)) }]} />
      )}
    </Page>
  )
})
