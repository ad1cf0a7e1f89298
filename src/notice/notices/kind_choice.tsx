/*
 * Lets the user pick one kind of notice and leads on to the form for it. `choices` maps the
 * `choice` prop to a function that supplies the texts, the options and what opening one does; the
 * prop is read once, in setup, so a later change to it has no effect. A tap on an option sets
 * `chosen`, and the button at the foot looks that code up among the current options before it
 * calls `open`.
 */
import { Button } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import { useVek, type Vek } from '../../core/client/vek'
import type { FunctionRecord } from '../../core/kit/modules/module_tiles'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import { Nothing } from '../../core/kit/page/section'
import { ChoiceColumn } from '../../core/kit/pickers/choice_column'
import type { NoticeParams } from './notice_record'

interface KindChoice {
  title: string
  heading: string
  /** Nothing while they have not come. */
  options: () => (readonly [code: string, text: string])[] | undefined
  /** Chosen at first. */
  start?: string
  none?: string
  /** Lines below the choice. */
  hints?: string[]
  open: (code: string) => void
}

function revised(vek: Vek): KindChoice {
  return {
    title: '选择通知公告类型',
    heading: '请选择通知类型',
    options: () => [
      ['0', '普通通知'],
      ['1', '会议通知'],
    ],
    start: '0',
    hints: ['说明：', '普通通知适用于事项发布或公告发布；', '会议通知适用于会议、课程等需要线下签到等'],
    open: code => vek.open(code === '0' ? 'commentN.html' : 'mettingN.html'),
  }
}

/** The modules that the user may publish under. */
function classic(vek: Vek): KindChoice {
  const modules = useList<FunctionRecord>(vek, 'reuseFunctionCategory/findReuseFunctionListFunctionType', {
    functionType: 10,
  })
  return {
    title: '通知公告',
    heading: '请选择通知公告类型',
    // Stays undefined until the modules have come, which the page takes as `missing`; an empty
    // list is a different case and shows `none` instead.
    options: () => modules.value?.map(({ _id, name }) => [_id, name] as const),
    none: '您没有可选择的通知公告模块',
    open(code) {
      // The assertions hold because `next` passes on a code it has just found in `options()`, and
      // those codes are the `_id`s of this same list.
      const { _id: classsid, actCode, frameworkType } = modules.value!.find(({ _id }) => _id === code)!
      vek.open('launch.html', { classsid, actCode, frameworkType } satisfies NoticeParams)
    },
  }
}

const choices = { revised, classic }

/** What kind of notice is to be published; the choice stays below the form until that is done. */
export default defineComponent((props: { choice: keyof typeof choices }) => {
  const vek = useVek()
  const { title, heading, options, start, none, hints, open } = choices[props.choice](vek)
  // Starts as '0' for `revised`, but undefined for `classic`, where tapping the button before
  // choosing brings the toast.
  const chosen = shallowRef(start)
  vek.window.offer({ backme: vek.closeMe })
  const next = () => {
    const choice = options()?.find(([code]) => code === chosen.value)
    if (choice) open(choice[0])
    else vek.toast('请选择通知公告类型', 3500)
  }

  const foot = () => (
    <Button type="primary" block onClick={next}>
      下一步
    </Button>
  )
  return () => {
    // Called inside the render function, so that options which arrive later are picked up by the
    // next render.
    const offered = options()
    return (
      <Page title={title} ground missing={!offered} v-slots={{ foot }}>
        <h2 class="px-4 py-3 text-muted">{heading}</h2>
        {offered?.length ? (
          <ChoiceColumn
            label={heading}
            options={offered}
            chosen={chosen.value}
            onChoose={code => {
              chosen.value = code
            }}
          />
        ) : (
          <Nothing class="px-4" text={none} />
        )}
        {hints && (
          <div class="px-4 py-3 text-sm leading-relaxed text-muted">
            {hints.map(hint => (
              <p key={hint}>{hint}</p>
            ))}
          </div>
        )}
      </Page>
    )
  }
})
