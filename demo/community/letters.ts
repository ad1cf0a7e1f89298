/*
 * Runs the mailboxes in which members write to a secretary and get one reply. The letters of a
 * tenant live in one shared array that starts with generated samples; writing puts a new letter at
 * its front, and replying changes the letter in place. Reading goes through isPartOf, so a letter
 * reaches its writer and its secretary, and letterRecord turns the stored form into the answered
 * one. The newer and the older mailbox paths share the same functions for choosing a secretary,
 * writing and listing.
 */
import dayjs from 'dayjs'
import type { LetterRecord, SecretaryRecord } from '../../src/community/mailbox/letter_record'
import {
  byId,
  type Call,
  collection,
  type Endpoints,
  listed,
  needFields,
  needPerson,
  query,
  Refusal,
  result,
} from '../answers'
import { storeDrawing } from '../phone/files'
import { notifyPerson } from '../phone/phones'
import { drawing } from '../pictures/drawings'
import { functionModules } from '../tenant/function_modules'
import { lines } from '../tenant/module_records'
import type { Person, Tenant } from '../tenant/tenant'

interface Letter {
  _id: string
  /** The mailbox module that it was written in; none for the mailbox of the party work. */
  type: string
  userId: string
  /**
   * The secretary that the letter is for; the one person who may reply.
   */
  masterId: string
  title: string
  content: string
  /** File ids. */
  images: string[]
  createTime: string
  /**
   * Missing until the secretary has replied. letterRecord derives the state from it, and a second
   * reply is refused once it is set.
   */
  replyContent?: string
  replyTime?: string
}

const written = lines(`
关于增加夜班班车的建议|夜班零点下班后要等四十分钟才有车，希望在零点一刻加开一班。|从下月起零点一刻加开一班，欢迎乘坐。
宿舍区路灯不亮的问题|三号楼到食堂的六盏路灯坏了两周，晚上走路很不安全。照片是昨晚拍的。|六盏灯已经全部更换，谢谢提醒。
希望开设英语口语班|外轮越来越多，想请支部牵头办一个口语班，每周一次就够。|口语班下周三开课，报名表已发到支部群里。
关于食堂菜品价格的疑问|这个月的套餐涨了两元，想了解一下原因。|原料价格上涨，公示已贴在食堂门口，下月会重新核定。
咨询组织关系转接需要哪些材料|爱人调到外地工作，组织关系怎么转？需要准备什么？|转接材料清单已发到支部群里，有疑问请到党务办公室来问。
建议在码头增设饮水点|作业时喝水要走回休息室，来回一刻钟。|三号、五号泊位本周内各增设一处饮水点。
对评优办法的意见|建议把一线班组的名额单列，不然总是评不上。|意见收到，今年的名额分配会征求一线班组意见。
关于停车位紧张的反映|早班八点后就没有车位了，能否与隔壁单位协商错时使用？|正在与隔壁单位商量错时停车，两周内给你答复。
想参加志愿服务队，怎么报名|看到江滩清洁活动的照片，我也想参加。|请在“活动”里报名，下一次在江滩集合。
建议把党课录成视频|倒班的同志经常赶不上，录下来可以补课。|从下一讲开始录像，放在学习栏目里。
感谢拖轮支部的帮助|上周台风天，拖轮支部的同志帮我们抢修到凌晨，请代为感谢。|已经转达，拖轮支部的同志说应该的。
关于加班调休安排的咨询|节假日的加班能不能攒到一起休？|可以，先在系统里登记，三个月内有效。`)

/** Whom someone may write to, those of their own branch first. */
function secretariesFor(tenant: Tenant, { bumenId }: Person): Person[] {
  // The two filters split the same list, so nobody appears twice and the order within each half is
  // kept.
  const all = tenant.people.filter(({ isrec }) => isrec === 1)
  return [...all.filter(person => person.bumenId === bumenId), ...all.filter(person => person.bumenId !== bumenId)]
}

/**
 * The clock time is fixed text in the format, so samples differ by day alone.
 */
const time = (days: number) => dayjs().subtract(days, 'day').format('YYYY-MM-DD 10:20')

/** The newest first. Two of the accounts have written to every mailbox of theirs; one mailbox has several pages. */
export const letters = collection((tenant): Letter[] => {
  const modules = functionModules(tenant).filter(({ functionType }) => functionType === 13)
  // The extra box with an empty _id stands for letters without a module. It gets one writer
  // instead of two, and its letter ids start with 650.
  const boxes = [...modules, { _id: '', actCode: '' }]
  const all = boxes.flatMap(({ _id: type, actCode }, place) => {
    const writers = (type ? ['13800000001', '13800000002'] : ['13800000004']).map(phone => tenant.account(phone)!)
    return writers.flatMap((writer, person) =>
      Array.from({ length: actCode === 'shuJiXinXiang' ? 25 : 4 }, (_, at): Letter => {
        // The offsets keep boxes and writers from starting with the same text. With twelve texts,
        // letter 11 of box 1 by the first writer takes (11 + 3 + 0) % 12 = 2, the third text.
        const [title, content, replyContent] = written[(at + place * 3 + person * 5) % written.length]
        // Alternates between the first two secretaries other than the writer, so a tenant needs at
        // least two of them; with fewer, reading secretary._id would throw.
        const secretary = secretariesFor(tenant, writer).filter(({ _id }) => _id !== writer._id)[at % 2]
        return {
          _id: `${type || 650}${String(person * 100 + at + 1).padStart(3, '0')}`,
          type,
          title,
          content,
          userId: writer._id,
          masterId: secretary._id,
          createTime: time(at * 4 + person + 1),
          images: content.includes('照片')
            ? [
                storeDrawing('letterNight', drawing('city', 'dusk')),
                storeDrawing('letterGate', drawing('port', 'dusk')),
              ]
            : [],
          ...(at % 3 && { replyContent, replyTime: time(at * 4 + person) }),
        }
      }),
    )
  })
  // Times are written from year to minute with fixed widths, so comparing them as text orders them
  // by time. Among the samples, letters 0, 3, 6 and so on have no reply; letter 1 of the first
  // writer was sent five days ago and answered four days ago.
  return all.sort((a, b) => b.createTime.localeCompare(a.createTime))
})

/** Letters are read by who wrote them and by the secretary that they are for. */
export const isPartOf = ({ userId, masterId }: Letter, { _id }: Person) => [userId, masterId].includes(_id)

/**
 * Names are looked up on each answer, so they follow the tenant's people; a person who is not
 * found gives an empty name. Pictures are answered twice, as square thumbnails and whole.
 */
const letterRecord =
  ({ tenant, origin }: Call) =>
  (letter: Letter): LetterRecord & { images: string[] } => ({
    ...letter,
    state: letter.replyContent ? 1 : 0,
    userName: tenant.person(letter.userId)?.name ?? '',
    masterName: tenant.person(letter.masterId)?.name ?? '',
    imageUrls: letter.images.map(id => `${origin}files/${id}!square`),
    imagePreviewUrls: letter.images.map(id => `${origin}files/${id}`),
  })

function list(call: Call) {
  // Covers both directions: a secretary finds letters received here as well as letters sent.
  const own = letters(call.tenant).filter(letter => isPartOf(letter, call.user))
  return query(own, call.fields, letterRecord(call))
}

const secretaries = ({ tenant, user }: Call) =>
  result(
    secretariesFor(tenant, user)
      .filter(({ _id }) => _id !== user._id)
      .map(
        ({ _id, name, bumenName, postName }, at): SecretaryRecord => ({
          _id,
          name,
          rolebumenName: bumenName,
          rolepostName: postName,
          mailname: at === 1 ? '党群服务信箱' : '',
        }),
      ),
  )

/**
 * The writer is taken from the signed-in user, not from the fields. Putting the letter at the
 * front keeps the array newest first without sorting again.
 */
function write({ tenant, user, fields }: Call) {
  const { title, content, images, masterId, type = '' } = fields
  needFields(fields, ['title', 'content'], '请填写标题和内容')
  // An unknown or absent masterId ends here too, since the optional chaining gives undefined.
  if (!tenant.person(masterId)?.isrec) throw new Refusal('收件人不是书记')
  letters(tenant).unshift({
    _id: tenant.newId(),
    type,
    userId: user._id,
    masterId,
    title,
    content,
    images: listed(images),
    createTime: dayjs().format('YYYY-MM-DD HH:mm'),
  })
  return { success: true }
}

export const mailbox: Endpoints = {
  'manage/newmailbox/selectsecList': secretaries,
  'manage/mailbox/selectsecList': secretaries,
  'manage/newmailbox/upsert': write,
  'manage/mailbox/upsert': write,
  'manage/newmailbox/queryUser': list,
  'manage/mailbox/query': list,
  'manage/newmailbox/findById'(call) {
    const letter = byId(letters(call.tenant), call.fields.mailboxId)
    // Knowing an id is not enough to read a letter; this applies the same rule as the list.
    if (!isPartOf(letter, call.user)) throw new Refusal('这封信不是写给您的')
    return letterRecord(call)(letter)
  },
  'manage/newmailbox/reply'(call) {
    const { tenant, fields } = call
    const letter = byId(letters(tenant), fields.mailboxId)
    // The checks come before any change, so a refused reply leaves the letter as it was and
    // notifies nobody.
    needPerson(call, letter.masterId, '只有收件的书记可以回复')
    needFields(fields, ['replyContent'], '请填写回复内容')
    if (letter.replyContent) throw new Refusal('这封信已经回复过了')
    letter.replyContent = fields.replyContent
    letter.replyTime = dayjs().format('YYYY-MM-DD HH:mm')
    // The notice carries the letter's id and goes to its writer, not to the secretary who has just
    // replied.
    const news = { type: '802', typeId: letter._id, title: '书记信箱', text: `您的来信《${letter.title}》已有回复` }
    notifyPerson(tenant, letter.userId, news)
    return { success: true }
  },
}
