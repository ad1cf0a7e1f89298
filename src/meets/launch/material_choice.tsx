import { Button, Empty, Search } from 'vant'
import { defineComponent, type PropType, ref, shallowReactive } from 'vue'
import { accepted, type DataResult } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { putKeyboardAway, SearchButton } from '../../core/kit/lists/list_search'
import { PagedList } from '../../core/kit/lists/paged_list'
import { readPage, usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { TabPages } from '../../core/kit/page/tab_pages'
import { treeOf } from '../../core/kit/tree'
import { classicMeetings } from '../meeting_record'
import { finish } from '../submit'

interface Material {
  id: string
  name: string
}

interface LibraryClass {
  _id: string
  parentId: string
  name: string
}

interface LibraryDocument {
  fileId: string
  fileName: string
}

/** What is ticked on all pages, in the order of ticking. */
function useChoice(names: string[] = [], ids: string[] = []) {
  const choice = shallowReactive({
    list: ids.map((id, at): Material => ({ id, name: names[at] ?? '' })),
    has: (id: string) => choice.list.some(material => material.id === id),
    toggle(material: Material) {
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
      // Only the first page is offered, and it is asked for without a number.
      () => ({ page: undefined, 'in:classIds|array': active.value }),
      { read: answer => ({ ...readPage<LibraryDocument>(answer), more: false }) },
    )
    function show({ _id }: LibraryClass): void {
      active.value = _id
      documents.restart()
    }

    return () => (
      <>
        <div class="flex gap-2 overflow-x-auto px-4 py-2">
          {props.classes.map(item => (
            <button
              key={item._id}
              type="button"
              class={[
                'h-11 flex-none rounded-lg px-4',
                item._id === active.value ? 'bg-theme-soft text-theme' : 'bg-ground',
              ]}
              aria-pressed={item._id === active.value}
              onClick={() => show(item)}
            >
              {item.name}
            </button>
          ))}
        </div>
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
  emits: ['typing'],
  setup(props, { emit }) {
    const text = ref('')
    const resources = usePages<{ fileid: string; title: string }>(useVek(), 'sturesource/tanentlist', () => ({
      categoryId: props.categoryId,
      'regex:title': text.value,
      size: 15,
    }))
    function search(): void {
      putKeyboardAway()
      resources.restart()
    }
    const slots = {
      'right-icon': () => <SearchButton onTap={search} />,
    }
    return () => (
      <>
        <Search
          v-model={text.value}
          placeholder="请输入资料名称"
          leftIcon=""
          clearable={false}
          enterkeyhint="search"
          onSearch={search}
          onFocus={() => emit('typing', true)}
          onBlur={() => emit('typing', false)}
          v-slots={slots}
        />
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
  const conferId = vek.param('detailsid')
  const choice = useChoice(...(conferId ? [] : [vek.param<string[]>('nameArr'), vek.param<string[]>('fileIdArr')]))
  const state = shallowReactive({
    classes: null as LibraryClass[] | null,
    categories: null as { _id: string; categoryName: string }[] | null,
    typing: false,
  })

  vek.ajax<DataResult<typeof state.categories>>('studyresource/tenantlist', { size: 10000 }, answer => {
    if (answer) state.categories = [{ _id: '', categoryName: '全部' }, ...(answer.data ?? [])]
  })
  vek.ajax<DataResult<LibraryClass[]>>('dataClass/findTentClass', {}, answer => {
    if (answer) state.classes = answer.data ?? []
  })

  function submit(): void {
    const nameArr = choice.list.map(({ name }) => name)
    const fileIdArr = choice.list.map(({ id }) => id)
    if (!fileIdArr.length) return vek.toast('请选择文件！')
    if (!conferId) {
      vek.window.opener?.fire('tomaterial', { nameArr, fileIdArr })
      return vek.closeMe()
    }
    // A comma in a name would part it in two.
    const minfileNames = nameArr.map(name => name.replaceAll(',', '，')).join()
    vek.ajax(`${classicMeetings}upRecordFile`, { conferId, minfileids: fileIdArr.join(), minfileNames }, answer => {
      if (answer === null) return
      if (!accepted(answer)) return vek.toast('上传失败！')
      finish(vek, '上传成功！')
    })
  }

  const library = () => {
    const roots = treeOf(state.classes ?? [])
    if (!roots.length) return state.classes && <Empty description="暂无数据。" />
    return (
      <TabPages
        pages={roots.map(({ record, children }) => ({
          title: record.name,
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
  const resources = () =>
    state.categories && (
      <TabPages
        pages={state.categories.map(({ _id, categoryName }) => ({
          title: categoryName,
          content: () => (
            <Resources
              choice={choice}
              categoryId={_id}
              onTyping={(typing: boolean) => {
                state.typing = typing
              }}
            />
          ),
        }))}
      />
    )

  const foot = () => (
    <Button block type="primary" onClick={submit}>
      提交
    </Button>
  )
  return () => (
    <Page
      title="会议材料"
      fixed
      missing={!state.classes && !state.categories}
      v-slots={{
        default: () => (
          <TabPages
            pages={[
              { title: '学习资料', content: library },
              { title: '资源库资料', content: resources },
            ]}
          />
        ),
        // Leaves the room to the list while the keyboard is up.
        ...(!state.typing && { foot }),
      }}
    />
  )
})
