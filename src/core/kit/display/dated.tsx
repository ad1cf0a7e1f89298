import { textOf } from '../../client/texts'

const moments = /(\d+(?::\d+)+[-~]?|\d+-\d+(?:-\d+)?(?: \d+(?::\d+)+)?~?)/

/** A text in which no line breaks inside a date or time, unless it alone is too long for it. */
export const Dated = ({ text }: { text: unknown }) => (
  <span>
    {textOf(text)
      .split(moments)
      .map((part, at) => (at % 2 ? <span class="inline-block">{part}</span> : part))}
  </span>
)
