/*
 * Shows one theme of the challenge above a list of its days. The id in the address feeds two
 * separate requests, one for the theme's record and one for the days, so the banner and the list
 * fill independently. A day's weReader picks its look, which settles the icon, the colours and
 * whether the button can be tapped. A tap opens the article's page with the day's id, points and
 * numbered title in the address.
 */
import { defineComponent } from 'vue'
import { formBody } from '../../core/client/request_client'
import { storedAddress } from '../../core/client/stored_files'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Icon, type IconName } from '../../core/kit/display/icon'
import { RichText } from '../../core/kit/display/rich_text'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { Section } from '../../core/kit/page/section'
import type { ReadingDay, ReadingTheme } from './reading_record'

/**
 * Fifteen numerals, in order. Their count is also the page size asked for and the limit in tile,
 * so a longer challenge needs more entries here and nothing else.
 */
const numerals = '一 二 三 四 五 六 七 八 九 十 十一 十二 十三 十四 十五'.split(' ')

/** How a day looks by what the member may do about it. A state that is not here hides it. */
const looks: Record<string, { icon: IconName; state: string; colours: string } | undefined> = {
  1: { icon: 'done', state: '已完成', colours: 'bg-theme text-white' },
  0: { icon: 'study', state: '未完成', colours: 'bg-theme-soft text-theme' },
  [-1]: { icon: 'lock', state: '未开放', colours: 'bg-ground text-faint' },
}

/** A theme with its days, each of which has an article. */
export default defineComponent(() => {
  const vek = useVek()
  vek.applyTheme()
  const id = vek.getParam('id') ?? ''
  const theme = useRecord<ReadingTheme>(vek, 'wx/readTheme/findById', { readThemeId: id })
  const fields = { 'readTheme._id': id, size: numerals.length }
  const days = usePages<ReadingDay>(vek, 'wx/diurNews/queryManual', () => fields, { once: true })

  function open({ _id, integral }: ReadingDay, title: string): void {
    vek.open(`detailsChallenge.html?${formBody({ id: _id, integral, title })}`, 'detailsChallenge.html')
  }

  const tile = (day: ReadingDay, at: number) => {
    // Object keys are strings, so 0 and '0' find the same look, and -1 finds the entry written as
    // [-1].
    const look = looks[day.weReader]
    // The place counts from 0: place 0 gives 第一天 and place 14 gives 第十五天. Place 15 has no numeral
    // and draws nothing.
    if (!look || at >= numerals.length) return
    const title = `第${numerals[at]}天：${textOf(day.title)}`
    const locked = look.icon === 'lock'
    return (
      <button
        key={day._id}
        type="button"
        class="mb-2.5 flex w-full items-center gap-3 rounded-xl border border-line px-3 py-2.5 text-left"
        disabled={locked}
        onClick={() => open(day, title)}
      >
        <span class={['grid size-10 flex-none place-items-center rounded-full', look.colours]} title={look.state}>
          <Icon name={look.icon} />
        </span>
        <span class={['min-w-0 flex-1', locked && 'text-faint']}>
          <span class="block leading-snug font-medium wrap-anywhere">{title}</span>
          <span class={['mt-0.5 block text-sm', !locked && 'text-muted']}>任务奖励：{day.integral}积分</span>
        </span>
      </button>
    )
  }
  const banner = ({ name, logo, formStarTime, formEndTime, content }: ReadingTheme) => (
    <>
      {logo && <img class="aspect-video w-full object-cover" src={storedAddress(logo)} alt="" />}
      <div class="px-4 py-4">
        <h2 class="text-xl leading-snug font-medium wrap-anywhere">{name}</h2>
        <p class="mt-1 mb-3 text-sm text-muted">
          {formStarTime}-{formEndTime}
        </p>
        <RichText markup={content} />
      </div>
    </>
  )
  // Until the record arrives theme.value is empty, so the page is told it is missing and the
  // banner is left out.
  return () => (
    <Page title="挑战详情" missing={!theme.value}>
      {theme.value && banner(theme.value)}
      <Section title="活动详情">
        <PagedList class="min-h-0!" still pages={days} row={tile} />
      </Section>
    </Page>
  )
})
