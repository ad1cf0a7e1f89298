/*
 * A side panel that edits the filter of the member search in place. Chips and age fields write
 * straight into the `filter` object that the caller passes, so nothing has to be handed back when
 * the search starts. Whether the panel is open and which branch is chosen stay with the caller,
 * who is told of each step through the callbacks.
 */
import { Button, Field, Popup } from 'vant'
import { Icon } from '../core/kit/display/icon'
import { Chips } from '../core/kit/lists/chips'
import { takesFocus } from '../core/kit/page/foot_sheet'

/**
 * The member search spreads these keys into its request as they stand, suffixes included, so
 * renaming one changes the query. The value given here is also the one that the `all` chip of a
 * group sets.
 */
const noFilter = {
  'gender|integer': '',
  'type|integer': '',
  educationno: '',
  'postOrganization|integer': '',
  sartAge: '',
  endAge: '',
}

type Filter = typeof noFilter

/**
 * Each call gives a fresh copy. The panel writes into the filter it gets, and `reset` needs
 * `noFilter` itself unchanged.
 */
export const emptyFilter = (): Filter => ({ ...noFilter })

interface Group {
  title: string
  field: keyof Filter
  /** The option that narrows nothing. */
  all: string
  codes: Record<number, string>
}

/**
 * Each group becomes one row of chips, with `all` in front. `Object.entries` turns the codes into
 * strings and lists them in ascending order, so { 0: '男性', 1: '女性' } yields '0' and then '1', and
 * choosing 女性 stores '1' in the filter.
 */
const groups: Group[] = [
  { title: '性别', field: 'gender|integer', all: '全部性别', codes: { 0: '男性', 1: '女性' } },
  {
    title: '人员类别',
    field: 'type|integer',
    all: '全部人员类别',
    codes: { 0: '群众', 1: '积极分子', 2: '发展对象', 3: '预备党员', 4: '正式党员' },
  },
  {
    title: '学历',
    field: 'educationno',
    all: '全部学历',
    codes: { 1: '博士研究生', 2: '硕士研究生', 3: '本科', 4: '专科', 5: '高中及以下' },
  },
  {
    title: '岗位结构',
    field: 'postOrganization|integer',
    all: '全部岗位结构',
    codes: { 1: '管理岗位', 2: '技术岗位', 3: '技能岗位' },
  },
]

interface Props {
  show: boolean
  filter: Filter
  /** Name of the chosen branch. */
  branch?: string
  /**
   * Asks the caller to let the user pick a branch; the result comes back through `branch`.
   */
  onBranch: () => void
  /** The panel is left, and the members are to be looked for anew. */
  onSearch: () => void
  onLeave: () => void
}

/** Narrows the member search; what is chosen counts from the next search on. */
export function MemberFilter({ show, filter, branch, onBranch, onSearch, onLeave }: Props) {
  const reset = () => {
    // Writes into the existing object instead of replacing it, since the caller holds the same one
    // and builds its request from it. The fields must be restored before `onSearch`, or the search
    // would still use the old choices.
    Object.assign(filter, noFilter)
    onSearch()
  }
  // Both age fields bind directly to the filter, so a typed bound is already stored when 确定 is
  // pressed.
  const age = (field: 'sartAge' | 'endAge', label: string) => (
    <Field
      v-model={filter[field]}
      class="rounded-lg bg-ground"
      type="digit"
      inputAlign="center"
      aria-label={label}
      placeholder={label}
    />
  )
  return (
    <Popup
      show={show}
      aria-label="筛选条件"
      {...takesFocus}
      position="right"
      class="flex h-full w-[330px] max-w-[88%] flex-col"
      onUpdate:show={onLeave}
    >
      <div class="min-h-0 flex-1 space-y-5 overflow-y-auto px-4 py-5">
        {groups.map(({ title, field, all, codes }) => (
          <fieldset key={field}>
            <legend class="pb-2.5 font-medium">{title}</legend>
            <Chips
              lines
              choices={[['', all], ...Object.entries(codes)]}
              chosen={filter[field]}
              onChoose={value => {
                // Takes effect on the chips at once, but starts no search; only the two buttons in
                // the foot do that.
                filter[field] = value
              }}
            />
          </fieldset>
        ))}
        <fieldset>
          <legend class="pb-2.5 font-medium">年龄范围</legend>
          <div class="flex items-center gap-2.5">
            {age('sartAge', '最小年龄')}~{age('endAge', '最大年龄')}
          </div>
        </fieldset>
        <div>
          <h2 class="pb-2.5 font-medium">组织选择</h2>
          <button
            type="button"
            class="flex min-h-11 w-full items-center gap-2 rounded-lg bg-ground px-3 py-2 text-left"
            onClick={onBranch}
          >
            <span class={['flex-1', branch || 'text-faint']}>{branch || '请选择'}</span>
            <Icon name="next" class="text-faint" />
          </button>
        </div>
      </div>
      <footer class="page-foot flex gap-3">
        <Button class="flex-1" onClick={reset}>
          重置
        </Button>
        <Button class="flex-1" type="primary" onClick={onSearch}>
          确定
        </Button>
      </footer>
    </Popup>
  )
}
