import DOMPurify from 'dompurify'
import { defineComponent, onMounted, type SetupContext, shallowRef } from 'vue'
import './served_form.css'

/** Keeps names and ids of the markup apart from those of the app, where "title" or "parentNode" mean something. */
const prefix = 'user-content-'

/** Words in their order, and what takes input. Nothing that runs, loads a page, covers others or sends by itself. */
const rules = {
  ALLOWED_TAGS:
    'p div span br hr h1 h2 h3 h4 h5 h6 b strong i em u s sub sup small ul ol li dl dt dd blockquote table caption thead tbody tfoot tr th td img label fieldset legend input textarea select optgroup option'.split(
      ' ',
    ),
  ALLOWED_ATTR:
    'name id for type value placeholder checked selected multiple disabled readonly maxlength min max step rows label src alt colspan rowspan'.split(
      ' ',
    ),
  // A button that is gone leaves no word behind.
  ADD_FORBID_CONTENTS: ['button'],
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
  SANITIZE_NAMED_PROPS: true,
  RETURN_DOM_FRAGMENT: true as const,
}
const buttons = ['submit', 'image', 'reset', 'button', 'file'].map(type => `input[type=${type} i]`).join()

export function servedControls(markup: string): DocumentFragment {
  const controls = DOMPurify.sanitize(markup, rules)!
  for (const button of controls.querySelectorAll(buttons)) button.remove()
  for (const label of controls.querySelectorAll('label')) if (label.htmlFor) label.htmlFor = prefix + label.htmlFor
  return controls
}

/** Several choices of one field, each named after the field and its option, are a list under the field's name. */
export function formAnswers(
  entries: Iterable<[name: string, value: unknown]>,
  formId: string,
): Record<string, string | string[]> {
  const single = new Map<string, string>()
  const lists = new Map<string, string[]>()
  for (const [name, value] of entries) {
    const parts = name.split('_')
    const field = parts.slice(0, 3).join('_')
    if (parts.length === 4) lists.set(field, [...(lists.get(field) ?? []), String(value)])
    else if (name !== 'form_name') single.set(name, String(value))
  }
  return Object.fromEntries<string | string[]>([...single, ['formId', formId], ...lists])
}

interface Props {
  /** As the server has laid it out. */
  markup: string
  /** Hands over what answers the entries whenever they are asked for. */
  onReady: (entries: () => [name: string, value: unknown][]) => void
}

/** A form that the server lays out; what is entered stays while the page around it is drawn anew. */
export const ServedForm = defineComponent(({ markup, onReady }: Props, _: SetupContext) => {
  const form = shallowRef<HTMLFormElement>()
  onMounted(() => {
    form.value!.append(servedControls(markup))
    onReady(() => [...new FormData(form.value)].map(([name, value]) => [name.slice(prefix.length), value]))
  })
  return () => <form ref={form} class="rich-text served-form" onSubmit={event => event.preventDefault()} />
})
