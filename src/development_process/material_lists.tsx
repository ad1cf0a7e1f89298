/*
 * Lists the documents written for one procedure and offers a button for adding more where the
 * variant names a screen for it. The list prop picks an entry of a table that settles heading,
 * row, empty text and add screen. The component fetches the records with the procedure and user
 * from the route and hands each to the entry's row function, which draws either a link to a
 * document or the whole of it.
 */
import { Cell } from 'vant'
import { defineComponent } from 'vue'
import { useVek, type Vek } from '../core/client/vek'
import { LabelRows } from '../core/kit/display/label_rows'
import { RichText } from '../core/kit/display/rich_text'
import { PagedList } from '../core/kit/lists/paged_list'
import { usePages } from '../core/kit/lists/pages'
import { Page } from '../core/kit/page/page'
import { TitleButton } from '../core/kit/page/title_button'
import { type ProcedureParams, processEndpoint, processEndpointToo } from '../development/materials/material_store'
import { MaterialPictures, type ProcedureMaterial, talkRows } from '../development/materials/material_view'

interface MaterialList {
  /** The screen that adds to it; without it the list is only read. */
  add?: string
  heading?: (names: string) => string
  /**
   * Gets the route parameters too, because a row that opens another screen has to pass the userId
   * on.
   */
  row: (material: ProcedureMaterial, vek: Vek, procedure: Partial<ProcedureParams>) => unknown
  empty?: string
  /** Each is shown whole. */
  whole?: true
}

/** Opens one of the documents. */
const toOne =
  (screen: string): MaterialList['row'] =>
  ({ _id, frmtCrtTime, title }, vek, { userId }) => (
    <Cell
      key={_id}
      title={screen === 'thoughtRecordFJ' ? frmtCrtTime : title}
      isLink
      onClick={() => vek.open(`${screen}.html`, { userId, devId: _id })}
    />
  )

/**
 * Attachments are shown by name only; an absent list is treated like an empty one and gives the
 * fallback text.
 */
function TalkCard({ talk }: { talk: ProcedureMaterial }) {
  const names = talk.fileNames ?? []
  return (
    <article class="mx-3 mt-3 rounded-xl bg-white px-4 py-3">
      <LabelRows compact rows={talkRows(talk)} />
      <h2 class="pt-2 pb-1 text-sm text-muted">谈话内容</h2>
      <RichText markup={talk.content} />
      <h2 class="pt-3 pb-1 text-sm text-muted">图片</h2>
      <MaterialPictures ids={talk.images} />
      <h2 class="pt-3 pb-1 text-sm text-muted">附件</h2>
      {names.length ? names.map(name => <p key={name}>{name}</p>) : <p class="text-muted">暂无上传附件。</p>}
    </article>
  )
}

const lists = {
  reports: {
    add: 'addThoughtReport',
    heading: names => `${names}记录`,
    row: toOne('thoughtRecordFJ'),
    empty: '暂无数据',
  },
  talks: { add: 'uploadTalkRecord', whole: true, row: talk => <TalkCard key={talk._id} talk={talk} /> },
  trainings: { add: 'uoloadPartyRecord', row: toOne('partyLessonRecord') },
  /** Documents of any kind, only to be read. */
  all: {
    heading: () => '记录',
    // isdata tells the detail screen that procedureId holds a document's id here and not a
    // procedure's. An empty title is passed on as it is, and that screen then falls back to its
    // own.
    row: ({ _id, title, frmtCrtTime }, vek, { userId }) => (
      <Cell
        key={_id}
        title={title || '无标题'}
        value={frmtCrtTime}
        valueClass="flex-none!"
        isLink
        onClick={() => vek.open('stagedetail.html', { procedureId: _id, userId, names: title, isdata: true })}
      />
    ),
    empty: '暂无数据',
  },
} satisfies Record<string, MaterialList>

/** What has been written about one procedure. */
export default defineComponent((props: { list: keyof typeof lists }) => {
  const vek = useVek()
  // The annotation widens the entry to the interface, since satisfies keeps the narrow shape of
  // each and not every one has add or empty.
  const { add, heading, row, empty, whole }: MaterialList = lists[props.list]
  const procedure = vek.params<ProcedureParams>()
  const { procedureId, userId, names = '' } = procedure
  // add decides more than the button: it also selects which of the two endpoint prefixes the
  // records are read from.
  const endpoint = `${add ? processEndpoint : processEndpointToo}getPMPDeveRecordByProcedure`
  const pages = usePages<ProcedureMaterial>(vek, endpoint, () => ({ procedureId, userId }), { once: true })

  const actions = () => (
    <TitleButton text="添加" onTap={() => vek.open(`${add}.html`, { procedureId, userId, names })} />
  )
  return () => (
    <Page title={names} ground={whole} v-slots={add ? { actions } : {}}>
      {heading && <h2 class="px-4 pt-4 pb-2 text-sm text-muted">{heading(names)}</h2>}
      <PagedList pages={pages} row={material => row(material, vek, procedure)} empty={empty} />
    </Page>
  )
})
