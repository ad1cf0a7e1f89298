import { defineComponent, shallowRef, watch } from 'vue'
import { reconnections } from '../../../platform/network'
import { Icon, type IconName } from './icon'

interface Props {
  address?: string
  /** Stands in its place when there is none, and when it does not come, as without a network. */
  icon: IconName
  /** None of it is cut away to fill its place. */
  whole?: boolean
}

/** The picture of a row, as large as the place around it. */
export const RowPicture = defineComponent((props: Props) => {
  const failed = shallowRef<string>()
  const fail = () => {
    failed.value = props.address
  }
  watch(reconnections, () => {
    failed.value = undefined
  })
  return () => {
    const { address, icon, whole } = props
    if (address && address !== failed.value) {
      const look = ['size-full min-h-0', whole ? 'object-contain' : 'object-cover']
      return <img class={look} src={address} alt="" loading="lazy" onError={fail} />
    }
    return (
      <span class="opacity-50 *:size-9">
        <Icon name={icon} />
      </span>
    )
  }
})
