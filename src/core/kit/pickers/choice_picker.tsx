import { Empty } from 'vant'
import { computed, defineComponent, type PropType, shallowRef } from 'vue'
import { textOf } from '../../client/texts'
import { useVek } from '../../client/vek'
import { ListSearchField, useListSearch } from '../lists/list_search'
import { LongList } from '../lists/long_list'
import { Page } from '../page/page'
import { TitleButton } from '../page/title_button'
import { ChoiceBar } from './choice_bar'
import { ChoiceRow } from './choice_row'

export interface PickerChoice {
  id: string
  name: string
  /** Stand beside the name and below it. */
  aside?: string
  line?: string
}

/** Chooses out of a list of any length. */
export const ChoicePicker = defineComponent({
  props: {
    title: { type: String, required: true },
    choices: { type: Array as PropType<PickerChoice[]>, required: true },
    /** What is chosen at first. */
    chosen: { type: Array as PropType<PickerChoice[]>, default: () => [] },
    /** One choice takes the place of the other. */
    single: Boolean,
    /** The single choice has a box like any other, and a second tap takes it back. */
    loose: Boolean,
    /** A button at the top chooses all or none. */
    selectAll: Boolean,
    /** Nothing may be chosen, too, and the button tells how many are. */
    optional: Boolean,
    /** The choices have not come. */
    missing: Boolean,
    /** What the button answers while nothing is chosen; without it it takes no taps then. */
    none: String,
    /** Gets the choice in the order in which it was made. */
    onConfirm: { type: Function as PropType<(chosen: PickerChoice[]) => void>, required: true },
  },
  setup(props, { slots }) {
    const vek = useVek()
    vek.window.renews = 'never'
    const search = useListSearch()
    const chosen = shallowRef(props.chosen)
    const ids = computed(() => new Set(chosen.value.map(({ id }) => id)))
    const isChosen = ({ id }: PickerChoice) => ids.value.has(id)
    const remove = (id: string) => {
      chosen.value = chosen.value.filter(choice => choice.id !== id)
    }
    const tick = (choice: PickerChoice) => {
      if (isChosen(choice)) remove(choice.id)
      else if (props.single) chosen.value = [choice]
      else chosen.value = [...chosen.value, choice]
    }
    const isRadio = () => props.single && !props.loose
    const all = () => props.choices.every(isChosen)
    function tickAll(): void {
      chosen.value = all() ? [] : props.choices
    }
    function confirm(): void {
      if (!chosen.value.length && props.none) return vek.toast(props.none, 3500)
      props.onConfirm(chosen.value)
    }

    const row = (choice: PickerChoice) => (
      <ChoiceRow
        group={isRadio() ? 'choice' : undefined}
        title={choice.name}
        aside={choice.aside}
        line={choice.line}
        ticked={isChosen(choice)}
        onTick={() => tick(choice)}
      />
    )
    const parts = {
      actions: () =>
        props.selectAll &&
        props.choices.length > 0 &&
        !search.active && <TitleButton text={all() ? '取消全选' : '全选'} onTap={tickAll} />,
      default: () => {
        const listed = props.choices.filter(({ name }) => textOf(name).includes(search.text))
        return (
          <>
            <ListSearchField search={search} />
            {slots.default?.()}
            <div class="min-h-0 flex-1" {...(isRadio() && { role: 'radiogroup', 'aria-label': props.title })}>
              {listed.length ? (
                <LongList key={search.text} items={listed} row={row} />
              ) : (
                <Empty description="暂无内容" />
              )}
            </div>
          </>
        )
      },
      foot: () => (
        <ChoiceBar
          chosen={chosen.value}
          confirm={props.optional ? `确认(${chosen.value.length})` : '确认'}
          disabled={!chosen.value.length && !props.optional}
          answers={!!props.none}
          onRemove={remove}
          onConfirm={confirm}
        />
      ),
    }
    return () => <Page title={props.title} fixed missing={props.missing} v-slots={parts} />
  },
})
