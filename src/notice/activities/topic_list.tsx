/*
 * Shows the categories below a given one as numbered topics. A tap first looks up the module by
 * the topic's code and then opens the multistage screen with that module's parameters.
 */
import { defineComponent } from 'vue'
import { pictureOf } from '../../core/client/stored_files'
import { useVek } from '../../core/client/vek'
import { ArticleRow } from '../../core/kit/display/article_row'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { type FunctionRecord, findModule, moduleParams } from '../../core/kit/modules/module_tiles'
import { Page } from '../../core/kit/page/page'

/** The module's category whose categories are the topics. */
interface TopicParams {
  /**
   * Sent on as parentId just as it came, while pname serves as the page title.
   */
  pIds?: string
  pname?: string
}

/**
 * A digit's place in the text is its value: digits[3] is 三.
 */
const digits = '零一二三四五六七八九'

/** A whole number below 100 as it is counted aloud: 三, 十, 十二, 二十. */
export function chineseNumber(number: number): string {
  const tens = Math.floor(number / 10)
  const ones = number % 10
  // For 12, tens is 1 and gets no digit of its own, giving 十二. For 20 the zero is dropped, giving
  // 二十; 0 itself gives 零.
  return `${tens > 1 ? digits[tens] : ''}${tens ? '十' : ''}${ones || !tens ? digits[ones] : ''}`
}

/** Numbered topics; behind each lies a module. */
export default defineComponent(() => {
  const vek = useVek()
  const { pIds: parentId, pname } = vek.params<TopicParams>()
  const endpoint = 'reuseFunctionCategory/findCategoryByParentId'
  const topics = usePages<FunctionRecord & { logo?: string }>(vek, endpoint, () => ({ parentId }), { once: true })
  // A topic carries only a code, so the screen is opened in the callback, once the module has been
  // found.
  const open = (actCode: string) =>
    findModule(vek, actCode, found => vek.open('/dy/theme/multistage', moduleParams(found)))
  return () => (
    <Page title={pname}>
      <PagedList
        pages={topics}
        row={(topic, at) => (
          <ArticleRow
            key={topic._id}
            picture={pictureOf(topic)}
            label={`专题${chineseNumber(at + 1)}`}
            title={topic.name}
            onTap={() => open(topic.actCode)}
          />
        )}
      />
    </Page>
  )
})
