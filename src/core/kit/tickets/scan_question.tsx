import { Button } from 'vant'
import { Icon, type IconName } from '../display/icon'

/** What takes the camera's place once a code has been read, until the user agrees or leaves. */
export interface Question {
  title: string
  icon: IconName
  text?: string
  /** Why the user cannot agree. */
  obstacle?: string
  button: string
  agree: () => void
}

export function ScanQuestion({ question: { icon, text, obstacle, button, agree } }: { question: Question }) {
  return (
    <div class="flex flex-1 flex-col items-center px-8 pt-[18%]">
      <span class="grid size-32 place-items-center rounded-full bg-theme-soft text-theme">
        <Icon name={icon} class="size-16!" />
      </span>
      <p class="mt-6 min-h-7 text-center text-lg">{text}</p>
      {obstacle && <p class="mt-2 text-center text-muted">{obstacle}</p>}
      <Button block type="primary" class="mt-10!" disabled={!!obstacle} onClick={agree}>
        {button}
      </Button>
    </div>
  )
}
