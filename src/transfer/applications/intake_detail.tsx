/*
 * Shows one transfer from outside the system as two read-only sections, the person first and the
 * transfer after. Two ids from the page parameters start two separate record loads. One helper
 * draws both: it puts the loading state into a titled section and, once a record is there, asks a
 * reader function for its pairs of label and value.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { LabelRows } from '../../core/kit/display/label_rows'
import { Page } from '../../core/kit/page/page'
import { type Loaded, useRecord } from '../../core/kit/page/record'
import { part } from '../../core/kit/page/retry'
import { Section } from '../../core/kit/page/section'
import type { MemberRecord } from '../../organization/member_record'
import type { TransferNode } from '../transfer_record'

/**
 * The two codes are those the intake form offers for `type`; with another code the row shows a
 * blank.
 */
const kinds: Record<number, string> = { 3: '预备党员', 4: '正式党员' }

/**
 * The joining date is read flat here, although the form files it under `partyMember.joinParty`.
 */
type Taken = MemberRecord & { birthday?: string; education?: string; joinParty?: string; oneJob?: string }

/** Somebody who was taken in from outside the system, with what was filed about the transfer. */
export default defineComponent(() => {
  const vek = useVek()
  // The filling history opens its rows with these two names: one finds the person, the other the
  // transfer.
  const { applyUserId: userId, organId } = vek.params<{ applyUserId: string; organId: string }>()
  const person = useRecord<Taken>(vek, 'user/findUserById', { userId })
  const intake = useRecord<TransferNode>(vek, 'organParty/queryUserOrgan', { organId })
  // Either can be looked at without the other.
  const rows = <T extends object>(title: string, record: Loaded<T>, read: (found: T) => [string, unknown][]) => (
    <Section title={title}>
      <div class="-mx-4">
        {part(record, found => (
          <LabelRows rows={read(found)} />
        ))}
      </div>
    </Section>
  )
  return () => (
    <Page title="填报详情">
      {rows('基本信息', person, found => [
        ['姓名', found.name],
        ['性别', same(found.gender, 1) ? '女' : '男'],
        ['身份证号', found.userID],
        ['登录手机号', found.phone],
        ['出生日期', found.birthday],
        ['民族', found.volk],
        ['学历', found.education],
        ['人员类别', kinds[Number(found.type)] ?? ' '],
        ['入党日期', found.joinParty],
        ['工作岗位', found.oneJob],
        ['家庭住址', found.address],
      ])}
      {rows('转接信息', intake, found => [
        ['原支部名称', found.bumenName],
        ['转入支部', found.toBumenName],
        ['党费金额', `${textOf(found.payment)}元/月`],
        ['党费交至', found.paymentDateStr],
      ])}
    </Page>
  )
})
