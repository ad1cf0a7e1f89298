/*
 * Answers typed questions from a small fixed table by looking for key words in them, and remembers
 * per tenant and member what was said. Beginning a dialogue stores a fresh logId in the member's
 * memory; later utterances are kept under the logId that the request brings. The records endpoint
 * compares the two, so it lists earlier talks and leaves out the one that goes on.
 */
import type { Saying } from '../../src/mine/chat/robot_chat'
import { type Call, collection, type Endpoints, needFields, page, result } from '../answers'
import { lines } from '../tenant/module_records'

/** What the robot knows: the words it listens for, an earlier question about them, and the answer. */
const known = lines(`
党费,交费|党费怎么交？|<p>在<b>我的党费</b>里核对金额后在线交纳，每月一次。</p><ul><li>有工资收入的党员按月工资的比例交纳</li><li>离退休党员按养老金的比例交纳</li></ul>
入党,步骤,发展|入党需要哪些步骤？|<ol><li>递交入党申请书</li><li>确定为入党积极分子</li><li>确定为发展对象</li><li>接收为预备党员</li><li>预备期满转正</li></ol>
三会一课,开会,会议|三会一课多久开一次？|<p>支部党员大会<b>每季度</b>一次，支部委员会和党小组会<b>每月</b>一次，党课定期开展。</p>
积分,排名|积分怎么来？|<p>学习、参加会议、发表心得都能得到积分。规则见“我的积分”。</p>
转接,组织关系|组织关系怎么转？|<p>联系所在支部的书记提出申请，由接收支部确认。</p>
请假|开会可以请假吗？|<p>可以，在会议详情里点“请假”，等待审批。</p>`)

const unsure = '<p>这个问题我还在学习。您可以换个说法，或者问问<b>支部书记</b>。</p>'

interface Memory {
  sayings: (Saying & { logId: string })[]
  /** The talk that goes on. */
  logId: string
}

const memories = collection(() => new Map<string, Memory>())

/** Everybody has asked it all twice before. */
function memoryOf({ tenant, user }: Call): Memory {
  const all = memories(tenant)
  const memory = all.get(user._id) ?? {
    logId: '',
    sayings: [...known, ...known].flatMap(([, question, answer]) => [
      { logId: 'earlier', chatType: 0, content: question },
      { logId: 'earlier', chatType: 1, content: answer },
    ]),
  }
  // Kept in the map, so what callers change in the returned object, such as logId, is still there
  // at the next request.
  all.set(user._id, memory)
  return memory
}

export const robot: Endpoints = {
  'unti/beginDialogue'(call) {
    const logId = call.tenant.newId()
    memoryOf(call).logId = logId
    return result({ logId, content: `${call.user.name}同志，您好！我是智能助手，有什么可以帮您？` })
  },
  'unti/utterance'(call) {
    const { content: question, logId } = call.fields
    needFields(call.fields, ['content'], '请输入问题内容')
    // The first entry with one of its words anywhere in the question wins, so the order of known
    // decides: a question with both 会议 and 请假 gets the answer about 三会一课.
    const answer = known.find(([words]) => words.split(',').some(word => question.includes(word)))?.[2] ?? unsure
    memoryOf(call).sayings.push({ logId, chatType: 0, content: question }, { logId, chatType: 1, content: answer })
    return result({ content: answer })
  },
  'unti/getUntiRecords'(call) {
    const { sayings, logId } = memoryOf(call)
    return result(
      page(
        sayings.filter(saying => saying.logId !== logId),
        call.fields,
        ({ chatType, content }) => ({ chatType, content }),
      ),
    )
  },
}
