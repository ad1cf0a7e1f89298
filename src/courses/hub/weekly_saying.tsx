import { defineComponent } from 'vue'
import type { Saying } from '../../community/detail/saying_body'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { plainText } from '../../core/kit/display/plain_text'
import { useRecord } from '../../core/kit/page/record'

/** What someone once said, worth a week of thought. */
export const WeeklySaying = defineComponent(() => {
  const vek = useVek()
  const saying = useRecord<Saying>(vek, 'app/celebratedDictum/get', {}, undefined, { nowait: true })
  return () => {
    // The id decides for the whole card. Without it, whether the answer is outstanding or holds no
    // record, the button is disabled and the fixed texts show, so the detail page is never opened
    // without a `newsid`.
    const { _id: newsid, content, source } = saying.value ?? {}
    return (
      <button
        type="button"
        class="block w-full bg-white px-4 pb-4 text-left"
        disabled={!newsid}
        onClick={() => vek.open('/gaiban/study/mywordDetail', { newsid })}
      >
        <span class="block text-base font-medium">每周金句</span>
        <span class="mt-2 block rounded-lg bg-ground px-4 py-3">
          <span class="block text-base leading-relaxed wrap-anywhere">
            {newsid ? plainText(content) : '快去发布吧'}
          </span>
          <span class="mt-1 block text-right text-sm text-muted">{newsid ? `——${textOf(source)}` : '暂无'}</span>
        </span>
      </button>
    )
  }
})
