/*
 * Shows the meetings of a branch with one tab for each kind. The requests depend on each other:
 * the tenant's mode picks the source, the source says where the kinds are, and only with a kind
 * can a panel ask for its meetings. In `flow` a panel whose source allows it begins with a few
 * meetings and fetches more on a tap.
 */
import { defineComponent, shallowReactive, shallowRef } from 'vue'
import { recordOrNone } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { usePages } from '../../core/kit/lists/pages'
import { type Loaded, useAnswer, useList } from '../../core/kit/page/record'
import { part, RetryLine } from '../../core/kit/page/retry'
import { Nothing } from '../../core/kit/page/section'
import { TabPages } from '../../core/kit/page/tab_pages'
import {
  type CountWords,
  type MeetingKind,
  type MeetingLine,
  type MeetingSource,
  meetingSource,
} from './branch_meetings'

/**
 * The size of a short first request, and also the mark by which a panel knows that it has not been
 * extended yet.
 */
const few = 3

interface Props {
  bumenId?: string
  words: CountWords
  /** Other things stand below: a long list begins with a few meetings, and the page scrolls as a whole. */
  flow?: boolean
}

const Meeting = ({ line, onTap }: { line: MeetingLine; onTap: () => void }) => (
  <button type="button" class="block w-full border-b border-line px-4 py-3 text-left" onClick={onTap}>
    <span class="block leading-snug font-medium wrap-anywhere">{line.title}</span>
    <span class="mt-1 block text-sm text-muted">{line.time}</span>
    <span class="block text-sm text-muted wrap-anywhere">{line.place}</span>
    <span class="mt-1 flex gap-5 text-sm">
      {line.counts.map(([word, people]) => (
        <span key={word}>
          <span class="text-muted">{word}</span> {people}人
        </span>
      ))}
    </span>
  </button>
)

/** The meetings of one kind. */
const Panel = defineComponent((props: Props & { kind: string; source: MeetingSource }) => {
  const vek = useVek()
  // Props are taken apart once, so a panel keeps the kind and the branch it was made with.
  const { source, kind, bumenId, words, flow } = props
  const short = flow && source.short
  // A panel asks for page 1 only, so without a short start the size has to be large enough to take
  // in the whole list.
  const state = shallowReactive({ size: short ? few : 5000 })
  // The parameters are a function, so each request reads the current `state.size`. The computed
  // key becomes `meetType` for one source and `meetId` for the other.
  const meetings = usePages<never>(
    vek,
    source.meetings,
    () => ({ page: 1, size: state.size, [source.kind]: kind, forBumenId: bumenId }),
    { once: true },
  )
  // The size has to change before `restart`, which would otherwise ask for three again. The first
  // meetings come once more among the 20, and the button goes because the size is no longer `few`.
  function showMore(): void {
    state.size = 20
    meetings.restart()
  }
  return () => {
    const { items, ready, failed, total = 0 } = meetings
    if (!items.length)
      return failed ? <RetryLine onTap={meetings.load} /> : ready && <Nothing class="px-4 pt-4" text="暂无数据" />
    return (
      <>
        {items.map(record => {
          const line = source.line(record, words)
          return <Meeting key={line._id} line={line} onTap={() => vek.open(...line.opens)} />
        })}
        {short && state.size === few && total > few && (
          <button type="button" class="flex h-12 w-full items-center justify-center text-theme" onClick={showMore}>
            查看更多
            <Icon name="next" class="rotate-90" />
          </button>
        )}
      </>
    )
  }
})

/** What a branch has held, by kind, wherever its tenant keeps the meetings. */
export const MeetingTabs = defineComponent((props: Props) => {
  const vek = useVek()
  // Source and kinds are set together, so neither is ever seen without the other.
  const found = shallowRef<{ source: MeetingSource; kinds: Loaded<MeetingKind[]> }>()
  const mode = useAnswer(
    vek,
    'app/conference/tenant/findTConf',
    { type: 1 },
    // Tenants that say nothing have a mode too.
    recordOrNone<{ mode: unknown }>,
    ({ mode }) => {
      // The kinds can only be asked for here, because their endpoint depends on the mode.
      const source = meetingSource(mode)
      found.value = { source, kinds: useList<MeetingKind>(vek, ...source.kinds) }
    },
    // How a tenant holds its meetings does not change from one moment to the next.
    { firm: true },
  )
  const tabs = (source: MeetingSource, kinds: MeetingKind[]) => {
    const shown = source.only ? kinds.filter(source.only) : kinds
    // Without a kind to show nothing is drawn, not even an empty row of tabs.
    if (!shown.length) return
    return (
      <TabPages
        flow={props.flow}
        pages={shown.map(({ _id, name }) => ({
          id: _id,
          title: name,
          content: () => <Panel {...props} kind={_id} source={source} />,
        }))}
      />
    )
  }
  const content = () => {
    // `part` draws this only with the answer of `mode`, whose callback fills `found`; the `!`
    // relies on that order.
    const { source, kinds } = found.value!
    return part(kinds, all => tabs(source, all))
  }
  return () => <>{part(mode, content)}</>
})
