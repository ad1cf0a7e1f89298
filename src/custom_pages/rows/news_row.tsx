import { defineComponent, onBeforeUnmount, type PropType } from 'vue'
import { pictureOf } from '../../core/client/stored_files'
import { ArticleRow } from '../../core/kit/display/article_row'
import { type ArticleRecord, summaryOf, timesRead } from './listed_article'

/** An article in a module's list. It opens a moment after the tap, so that quick taps open it once. */
export const ModuleNewsRow = defineComponent({
  props: {
    article: { type: Object as PropType<ArticleRecord>, required: true },
    label: String,
    /** Keeps the line of a summary that is missing. */
    blank: Boolean,
    onOpen: { type: Function as PropType<() => void>, required: true },
  },
  setup(props) {
    let timer: ReturnType<typeof setTimeout> | undefined
    const tap = () => {
      clearTimeout(timer)
      timer = setTimeout(props.onOpen, 1000)
    }
    onBeforeUnmount(() => clearTimeout(timer))

    return () => {
      const { title, realContent, createTime } = props.article
      return (
        <ArticleRow
          picture={pictureOf(props.article) ?? null}
          title={title}
          summary={summaryOf(realContent) || (props.blank ? '\u00a0' : '')}
          label={props.label}
          time={createTime}
          times={timesRead(props.article)}
          onTap={tap}
        />
      )
    }
  },
})
