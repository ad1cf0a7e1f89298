/*
 * Shows two rankings with a button for each and keeps both lists mounted, hiding the one that is
 * not chosen by a class. A parent narrows both through the same fields function and starts them
 * again through the exposed handle.
 */
import { defineComponent, type SetupContext, shallowRef } from 'vue'
import type { Fields } from '../core/client/request_client'
import { RankList, type RankListHandle } from '../mine/points/rank_list'
import { type AnyRanking, rankings } from '../mine/points/rankings'
import type { Section } from './dashboard_record'

interface Props {
  names: NonNullable<Section['rankings']>
  fields?: () => Fields
}

export interface RankingPairHandle {
  restart: () => void
}

/** The ranking of persons and that of branches, one of them in view. */
export const RankingPair = defineComponent((props: Props, { expose }: SetupContext) => {
  const shown = shallowRef(0)
  // The refs, the button titles and props.names are matched by position alone, so their order must
  // agree: 0 for persons, 1 for branches.
  const lists = [shallowRef<RankListHandle>(), shallowRef<RankListHandle>()]
  expose({
    restart() {
      // The hidden list is restarted as well, so both follow a change of the fields. A list that
      // is not mounted is skipped.
      for (const list of lists) list.value?.restart()
    },
  } satisfies RankingPairHandle)
  const narrowing = () => ({ fields: props.fields?.() ?? {}, category: {} })

  return () => (
    <div class="flex h-full flex-col">
      <div class="flex flex-none gap-2 px-4 py-2">
        {['个人排名', '支部排名'].map((title, at) => (
          <button
            key={title}
            type="button"
            class="chip flex-1"
            aria-pressed={shown.value === at}
            onClick={() => {
              shown.value = at
            }}
          >
            {title}
          </button>
        ))}
      </div>
      {props.names.map((name, at) => (
        <div key={name} class={['min-h-0 flex-1', shown.value !== at && 'hidden']}>
          <RankList ref={lists[at]} ranking={rankings[name] as AnyRanking} narrowing={narrowing} />
        </div>
      ))}
    </div>
  )
})
