/*
 * Shows the accounts of one group as a strip of tiles that scrolls sideways. The accounts
 * themselves come with the component's settings; the server is asked only for the ids that the
 * user subscribes to, and the tiles are built when those arrive. Later changes, from a tap here or
 * from another screen, patch single tiles without asking again.
 */
import { defineComponent, shallowReactive } from 'vue'
import { contains } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { RetryLine } from '../../core/kit/page/retry'
import { ComponentFrame } from './component_frame'
import type { ComponentSettings, CustomPageParams } from './page_record'
import {
  hearSubscriptions,
  logoAddress,
  openAccount,
  plainColours,
  SubscribeToggle,
  type SubscriptionAccount,
  tileColours,
  toggleSubscription,
  toggleText,
} from './subscriptions'

interface SubscriptionGroup {
  _id: string
  children?: SubscriptionAccount[]
}

/**
 * The colour is stored beside the text because it depends on where the last change came from, not
 * on the text alone.
 */
interface Tile extends SubscriptionAccount {
  text: string
  colour: string
}

/** The accounts of a group side by side, those that the user subscribes to first. */
export const SubscriptionStrip = defineComponent({
  props: { settings: { type: Object as () => ComponentSettings, required: true } },
  setup({ settings }) {
    const vek = useVek()
    const group = settings.upfunjson as SubscriptionGroup | undefined
    const state = shallowReactive({ tiles: [] as Tile[], failed: false })

    function load(): void {
      // Stays undefined unless an answer brings data. An empty array still counts as an answer, so
      // a user without subscriptions gets the tiles and no retry line.
      let own: string[] | undefined
      state.failed = false
      vek.ajax<{ data?: string[] }>(
        'subscribe/query',
        {},
        answer => {
          own = answer?.data
          if (own) show(own)
        },
        {
          nowait: true,
          ended() {
            state.failed = !own
          },
        },
      )
    }
    function show(own: string[]): void {
      const tiles = (group?.children ?? []).map(account => {
        const text = toggleText(contains(own, account._id))
        return { ...account, text, colour: tileColours[text] }
      })
      // Both filters keep the given order: with B and D subscribed, A, B, C, D becomes B, D, A, C.
      const first = toggleText(true)
      state.tiles = [...tiles.filter(({ text }) => text === first), ...tiles.filter(({ text }) => text !== first)]
    }
    load()

    // Tiles keep their places here, since the order is worked out only in `show`. The caller
    // chooses the palette: 已订阅 turns #F8F8FF after a tap on the strip and #C9C9C9 when another
    // screen reports it.
    function change(id: string, text: string, colours: Record<string, string>): void {
      state.tiles = state.tiles.map((tile): Tile => (tile._id === id ? { ...tile, text, colour: colours[text] } : tile))
    }
    hearSubscriptions(vek, (id, text) => change(id, text, plainColours))

    return () => (
      <ComponentFrame
        settings={settings}
        heading={settings.nameval || '订阅号'}
        onMore={
          group && (() => vek.open('/dy/theme/subscribe/branchlist', { ids: group._id } satisfies CustomPageParams))
        }
      >
        <div class="h-[136px] overflow-x-auto">
          {state.failed && <RetryLine onTap={load} />}
          <div class="flex h-full" style={{ width: `${7.3 * state.tiles.length}rem` }}>
            {state.tiles.map(tile => (
              <div key={tile._id} class="flex flex-1 flex-col items-center">
                <button
                  type="button"
                  class="flex w-full flex-col items-center gap-1.5 px-2"
                  onClick={() => openAccount(vek, tile, tile.text)}
                >
                  <img class="size-14 rounded-full bg-ground object-cover" src={logoAddress(tile.logo)} alt="" />
                  <span class="w-full truncate text-center text-sm">{tile.name}</span>
                </button>
                <SubscribeToggle
                  text={tile.text}
                  colour={tile.colour}
                  onTap={() => toggleSubscription(vek, tile._id, text => change(tile._id, text, tileColours))}
                />
              </div>
            ))}
          </div>
        </div>
      </ComponentFrame>
    )
  },
})
