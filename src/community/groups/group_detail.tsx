/*
 * Shows a group and its members above one button, which is governed by a single word, act. The
 * server sends that word as the message of group/groupDetail; it is both the label of the button
 * and the key to what a tap does. Joining and leaving set the word here once they succeed, so the
 * button changes without asking for the group again. The members come page by page from a request
 * of their own.
 */
import { Button } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { type DataResult, recordOf } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Avatar } from '../../core/kit/display/avatar'
import { PersonRow } from '../../core/kit/display/person_row'
import { finish, submit } from '../../core/kit/forms/submission'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { useAnswer } from '../../core/kit/page/record'
import { Section } from '../../core/kit/page/section'
import type { GroupMember, GroupRecord } from './group_record'
import { leaving } from './leaving'

/**
 * A role that is not listed gives undefined, and the row then shows no role.
 */
const roles: Record<string, string | undefined> = { 0: '群主', 1: '管理员', 2: '用户' }

/** A group with its members, and what the user can do: join it or leave it. */
export default defineComponent(() => {
  const vek = useVek()
  const groupId = vek.param('groupId')
  const state = shallowReactive({
    /** How the user stands to the group: the server names what they can do. */
    act: '',
  })
  // The word stands beside the record in the answer, not in it, so it has to be picked out before
  // the record alone is handed on.
  const found = useAnswer(vek, 'group/groupDetail', { groupId }, answer => {
    state.act = textOf((answer as DataResult<GroupRecord>).message)
    return recordOf<GroupRecord>(answer)
  })
  const members = usePages<GroupMember>(vek, 'group/groupMember', () => ({ groupId }), { once: true })

  // finish makes a function that takes the vek, so it is called here at once, after the word has
  // changed.
  const left = () => {
    state.act = '已退出该群'
    finish(leaving.done)(vek)
  }
  // With the new word, another tap only says that the application is pending instead of sending a
  // second one.
  const applied = () => {
    state.act = '申请中'
    vek.toast('申请成功，请等待审核。')
  }
  // The keys must match the server's words, and those set above, to the letter. An unknown word
  // still appears on the button, but tapping it does nothing.
  const acts: Record<string, (() => void) | undefined> = {
    退出该群: () => vek.confirm(leaving.question, () => submit(vek, leaving.endpoint, { groupId }, left, leaving.how)),
    申请加入: () => submit(vek, 'group/joinGroup', { groupId }, applied, { voice: 'alert' }),
    申请中: () => vek.alert('审核中请等待'),
    已退出该群: () => vek.alert('你已经退出该群'),
  }

  const member = ({ userName: name, avatar, role }: GroupMember, at: number) => (
    <PersonRow key={at} class="px-0!" person={{ name, avatar }}>
      <span class="text-sm text-muted">{roles[role]}</span>
    </PersonRow>
  )
  // The gap after the date is made of non-breaking spaces, as ordinary ones would collapse.
  const content = ({ name, logo, createDate, count, content }: GroupRecord) => (
    <>
      <header class="flex items-center gap-3 p-4">
        <Avatar class="size-14" fileId={logo} />
        <div class="min-w-0 flex-1">
          <h2 class="text-lg font-medium wrap-anywhere">{name}</h2>
          <p class="flex flex-wrap text-sm text-muted">
            <span>
              创建时间：{createDate}
              {'\u00a0\u00a0\u00a0'}
            </span>
            <span>成员：{count}人</span>
          </p>
        </div>
      </header>
      <Section title="群简介">
        <p class="leading-relaxed wrap-anywhere whitespace-pre-line">{content}</p>
      </Section>
      <Section title="组成员">
        <PagedList pages={members} row={member} still />
      </Section>
    </>
  )
  // The slots are made anew at each drawing because the foot exists only while there is a word to
  // show.
  return () => {
    const { act } = state
    const group = found.value
    const slots = {
      default: () => group && content(group),
      ...(act && {
        foot: () => (
          <Button block type={act === '申请加入' ? 'primary' : 'default'} onClick={() => acts[act]?.()}>
            {act}
          </Button>
        ),
      }),
    }
    return <Page title="群组详情" missing={!group} v-slots={slots} />
  }
})
