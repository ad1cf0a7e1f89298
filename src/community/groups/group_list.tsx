/*
 * Lists the groups of the user and leads on to each of them, with ways to found a group or look
 * for more. The chats prop decides where a row leads and whether it carries a button for leaving.
 * Leaving asks first, then sends the same request, with the same texts, as the page of the group.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { PersonRow } from '../../core/kit/display/person_row'
import { submit } from '../../core/kit/forms/submission'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { FloatButtons } from '../../core/kit/page/float_buttons'
import { Page } from '../../core/kit/page/page'
import { TitleButton } from '../../core/kit/page/title_button'
import { showConfirm } from '../../platform/windows/dialogs'
import type { OwnGroup } from './group_record'
import { leaving } from './leaving'

interface Props {
  /** A group leads to its chat; without it to its page, and it can be left from here. */
  chats?: boolean
}

/** The groups that someone is in. */
export default defineComponent((props: Props) => {
  const vek = useVek()
  const groups = usePages<OwnGroup>(vek, 'group/myGroupList', undefined, { noload: true })

  async function quit({ groupId }: OwnGroup): Promise<void> {
    // The page may have been closed while the question stood open; then nothing is sent, even
    // after a yes.
    if (!(await showConfirm(leaving.question, '确认提醒')) || vek.gone()) return
    submit(vek, leaving.endpoint, { groupId }, () => vek.alert(leaving.done), leaving.how)
  }

  const row = (group: OwnGroup) => {
    const { groupId, groupName: name, groupLogo: avatar } = group
    // The chat takes its title from the name parameter, so the name goes along; the page of a
    // group finds it by id.
    const open = () =>
      props.chats ? vek.open('forword.html', { groupId, name }) : vek.open('groupDetail.html', { groupId })
    // The button stands beside the row, not inside it, so a tap on it does not open the group as
    // well.
    return (
      <div key={groupId} class="flex items-center border-b border-line">
        <PersonRow class="min-w-0 flex-1" person={{ name, avatar }} onTap={open} />
        {!props.chats && (
          <button type="button" class="h-11 flex-none px-4 text-sm text-muted" onClick={() => quit(group)}>
            我要退群
          </button>
        )}
      </div>
    )
  }
  const slots = {
    default: () => (
      <>
        <PagedList pages={groups} row={row} empty="还没有加入群组" />
        <FloatButtons buttons={[{ label: '建群', onTap: () => vek.open('creatGroup.html') }]} />
      </>
    ),
    actions: () => <TitleButton text="更多" onTap={() => vek.open('groupMore.html')} />,
  }
  return () => <Page title="我的群组" v-slots={slots} />
})
