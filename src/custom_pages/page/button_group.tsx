import { useVek } from '../../core/client/vek'
import { display } from '../../platform/display'
import { runButton } from './button_actions'
import { type ButtonSettings, type PageComponent, padding, scaled } from './page_record'

/** Width of a button in px, so that `row` of them and the gaps between them fill a line. */
export function buttonWidth(available: number, row: number, gap: number): number {
  return Math.floor((available - gap * (row - 1)) / row)
}

/** Buttons in lines, each leading to another screen. */
export function ButtonGroup({ component }: { component: PageComponent }) {
  const { attrObj, childObj = [], ftype } = component
  const row = Number(attrObj.row) || 4
  const available = display.width - Number(attrObj.theLeft ?? 0) - Number(attrObj.theRight ?? 0)
  // Small buttons share one white ground; large ones have their own.
  const together = ftype === 'btns' && row > 2
  const lines = Array.from({ length: Math.ceil(childObj.length / row) }, (_, at) =>
    childObj.slice(at * row, (at + 1) * row),
  )
  return (
    <div style={padding(attrObj)}>
      <div class={['grid gap-2', together && 'rounded-xl bg-white py-2']}>
        {lines.map((line, at) => (
          <div class="flex" key={at}>
            {line.map(({ attrObj: button }, place) => {
              const gap = Number(button.btnMargin ?? 0)
              const width = buttonWidth(available, row, gap)
              // A picture button without its picture is left out; the others keep their places in the count.
              if (button.isbg && !button.iconImg) return null
              return (
                <GroupButton
                  key={place}
                  button={button}
                  raised={!!button.nameval && row === 2}
                  tile={!together}
                  style={{ width: `${width}px`, marginRight: `${place === row - 1 ? 0 : gap}px` }}
                />
              )
            })}
          </div>
        ))}
      </div>
    </div>
  )
}

interface Props {
  button: ButtonSettings
  /** With a light shadow. */
  raised: boolean
  /** On a white ground of its own. */
  tile: boolean
  style: Record<string, string>
}

function GroupButton({ button, raised, tile, style }: Props) {
  const vek = useVek()
  const { nameval, iconImg, isbg, btnHeight, btnRadius } = button
  return (
    <button
      type="button"
      class={['flex-none overflow-hidden', raised && 'shadow-sm', tile && 'bg-white']}
      style={{ ...style, height: scaled(btnHeight ?? 76), borderRadius: scaled(btnRadius) }}
      aria-label={nameval}
      onClick={() => runButton(vek, button)}
    >
      {isbg ? (
        <img class="size-full object-cover object-left" src={iconImg} alt="" />
      ) : (
        <>
          <span class="grid h-[65%] place-items-center pt-1">
            {iconImg && <img class="w-[32px]" src={iconImg} alt="" />}
          </span>
          <span class="block truncate px-0.5 text-sm leading-tight">{nameval}</span>
        </>
      )}
    </button>
  )
}
