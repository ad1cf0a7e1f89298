/*
 * Collects files from two libraries: documents sorted into a tree of classes, and study resources
 * sorted by category. One choice object is shared by the rows of both, so ticks outlast a search
 * or a change of tab. Where the result goes depends on detailsid: with it, confirm sends a request
 * for that meeting; without it, the opener gets a tomaterial event and the window closes.
 */
import { Button, Empty } from 'vant'
import { defineComponent, type PropType, ref, shallowReactive, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { finish, submit } from '../../core/kit/forms/submission'
import { Chips } from '../../core/kit/lists/chips'
import { PagedList } from '../../core/kit/lists/paged_list'
import { type Pages, usePages } from '../../core/kit/lists/pages'
import { SearchBar } from '../../core/kit/lists/search_bar'
import { Page } from '../../core/kit/page/page'
import { Retry } from '../../core/kit/page/retry'
import { TabPages } from '../../core/kit/page/tab_pages'
import { treeOf } from '../../core/kit/tree'
import { type ChoiceParams, classicMeetings, type MeetingParams } from '../meeting_record'

interface Material {
  id: string
  name: string
}

export interface LibraryClass {
  _id: string
  parentId: string
  name: string
}

export interface LibraryDocument {
  fileId: string
  fileName: string
}

/** What is ticked on all pages, in the order of ticking. */
function useChoice(names: string[] = [], ids: string[] = []) {
  // Ids lead and names follow by position: the ids a and b with the single name X give X for a and
  // an empty name for b.
  const choice = shallowReactive({
    list: ids.map((id, at): Material => ({ id, name: names[at] ?? '' })),
    has: (id: string) => choice.list.some(material => material.id === id),
    toggle(material: Material) {
      // If the filter removed something, the material was ticked and is now dropped; otherwise it
      // is appended. With a and b ticked, toggling a leaves b, and toggling a again gives b, a. A
      // new array is assigned each time, because shallowReactive would not notice a push.
      const others = choice.list.filter(({ id }) => id !== material.id)
      choice.list = others.length < choice.list.length ? others : [...choice.list, material]
    },
  })
  return choice
}

type Choice = ReturnType<typeof useChoice>
const choiceProp = { type: Object as PropType<Choice>, required: true } as const

function MaterialRow({ choice, id, name, document }: { choice: Choice; document?: boolean } & Material) {
  return (
    <label class="flex min-h-[56px] items-center gap-3 border-b border-line px-4 py-2">
      {document && <Icon name="file" class="text-theme" />}
      <span class="min-w-0 flex-1 wrap-anywhere">{name}</span>
      <input type="checkbox" class="tick" checked={choice.has(id)} onChange={() => choice.toggle({ id, name })} />
    </label>
  )
}

/** The documents of one part of the library, class by class. */
const Documents = defineComponent({
  props: { choice: choiceProp, classes: { type: Array as PropType<LibraryClass[]>, required: true } },
  setup(props) {
    const vek = useVek()
    const active = ref(props.classes[0]._id)
    const documents = usePages<LibraryDocument>(
      vek,
      'docData/query',
      () => ({ 'in:classIds|array': active.value }),
      // Only the first page is offered.
      { once: true },
    )
    function show(id: string): void {
      // The class has to be set before the restart, since the query reads active when its
      // parameters are built.
      active.value = id
      documents.restart()
    }

    return () => (
      <>
        <Chips
          choices={props.classes.map(({ _id, name }) => [_id, name] as const)}
          chosen={active.value}
          onChoose={show}
        />
        <PagedList
          pages={documents}
          row={({ fileId, fileName }) => (
            <MaterialRow key={fileId} choice={props.choice} id={fileId} name={fileName} document />
          )}
          empty="暂无数据"
        />
      </>
    )
  },
})

/** The study resources of one category, or of all. */
const Resources = defineComponent({
  props: { choice: choiceProp, categoryId: { type: String, required: true } },
  setup(props) {
    const text = ref('')
    // The parameters are a function, so each call reads the category and the search text as they
    // stand at that moment. The search bar restarts the list from its search event.
    const resources = usePages<{ fileid: string; title: string }>(useVek(), 'sturesource/tanentlist', () => ({
      categoryId: props.categoryId,
      'regex:title': text.value,
      size: 15,
    }))
    return () => (
      <>
        <SearchBar v-model={text.value} placeholder="请输入资料名称" onSearch={resources.restart} />
        <PagedList
          pages={resources}
          row={({ fileid, title }) => <MaterialRow key={fileid} choice={props.choice} id={fileid} name={title} />}
        />
      </>
    )
  },
})

/** Chooses files from the document library and the study resources, for a meeting or for whoever asks. */
export default defineComponent(() => {
  const vek = useVek()
  const { detailsid: conferId, nameArr, fileIdArr } = vek.params<MeetingParams & ChoiceParams>()
  // For a meeting the spread is empty and leaves the defaults of useChoice in force, so nothing is
  // ticked at first. For another opener its earlier files come in ticked.
  const choice = useChoice(...(conferId ? [] : [nameArr, fileIdArr]))
  const typing = shallowRef(false)
  // The list is limited to one page by once, so the size lets that page hold up to 10000
  // categories.
  const categories = usePages<{ _id: string; categoryName: string }>(
    vek,
    'studyresource/tenantlist',
    () => ({ size: 10000 }),
    { once: true, nowait: false },
  )
  const classes = usePages<LibraryClass>(vek, 'dataClass/findTentClass', undefined, { once: true, nowait: false })

  function confirm(): void {
    const nameArr = choice.list.map(({ name }) => name)
    const fileIdArr = choice.list.map(({ id }) => id)
    // This check stands before both ways out, so neither the server nor the opener is sent an
    // empty choice.
    if (!fileIdArr.length) return vek.toast('请选择文件！')
    if (!conferId) {
      vek.window.opener?.fire('tomaterial', { nameArr, fileIdArr })
      return vek.closeMe()
    }
    // A comma in a name would part it in two.
    const minfileNames = nameArr.map(name => name.replaceAll(',', '，')).join()
    // Ids and names are joined in the same order, so the second name belongs to the second id.
    // This holds only while the names contain no comma: "a,b" travels as "a，b".
    const files = { conferId, minfileids: fileIdArr.join(), minfileNames }
    submit(vek, `${classicMeetings}upRecordFile`, files, finish('上传成功！'), { bare: true, failed: '上传失败！' })
  }

  /** Each library loads by itself, and can be asked for again by itself. */
  const library = <T,>(list: Pages<T>, content: () => unknown) => {
    // Retry appears only while nothing has been loaded; once the list is ready its content stays,
    // even if a later load fails. Before either happens the result is false, which Vue renders as
    // nothing.
    if (list.failed && !list.ready) return <Retry onTap={list.load} />
    return list.ready && content()
  }
  const documents = () => {
    // Two levels of the tree are shown: the roots become tabs, and their direct children become
    // the chips within a tab.
    const roots = treeOf(classes.items)
    if (!roots.length) return <Empty description="暂无数据。" />
    return (
      <TabPages
        pages={roots.map(({ record, children }) => ({
          id: record._id,
          title: record.name,
          // Documents starts with the first of its classes and would fail on an empty list, so a
          // root without children gets the empty notice instead.
          content: () =>
            children.length ? (
              <Documents choice={choice} classes={children.map(child => child.record)} />
            ) : (
              <Empty description="暂无数据。" />
            ),
        }))}
      />
    )
  }
  const resources = () => (
    <TabPages
      pages={[{ _id: '', categoryName: '全部' }, ...categories.items].map(({ _id, categoryName }) => ({
        id: _id,
        title: categoryName,
        content: () => <Resources choice={choice} categoryId={_id} />,
      }))}
    />
  )
  /** Leaves the room to the list while the keyboard is up. */
  const watchTyping = ({ type, target }: FocusEvent) => {
    // Both focus events bubble, so one wrapper hears the fields of all tabs. Leaving a field
    // arrives as focusout and gives false; entering a checkbox gives false as well, because only a
    // search input matches.
    typing.value = type === 'focusin' && (target as Element).matches('[type=search]')
  }

  const foot = () => (
    <Button block type="primary" onClick={confirm}>
      提交
    </Button>
  )
  return () => (
    <Page title="会议材料" fixed v-slots={typing.value ? {} : { foot }}>
      <div class="contents" onFocusin={watchTyping} onFocusout={watchTyping}>
        <TabPages
          pages={[
            { title: '学习资料', content: () => library(classes, documents) },
            { title: '资源库资料', content: () => library(categories, resources) },
          ]}
        />
      </div>
    </Page>
  )
})
