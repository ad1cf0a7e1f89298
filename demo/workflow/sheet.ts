/*
 * Renders one workflow instance as a complete HTML page: its heading and state, the filled form,
 * then the steps with who acted on them. The exported handler finds the instance for the signed-in
 * user, and the helpers build strings from the inside out, from single values to rows, steps and
 * finally the document. Form values, names and titles are escaped at the point where they enter
 * the markup, so a helper's result is inserted as it is and must not be escaped again.
 */
import { type FieldValue, instanceStates } from '../../src/workflow/workflow_record'
import { anyone, type Call, Refusal } from '../answers'
import { escaped, webPage } from '../phone/hosted_pages'
import type { FormField } from './definitions'
import { actionName, involved, isOpen, type Part, stationOf } from './engine'
import type { Values } from './field_values'
import { minute, nameOf, type Place, placeOf } from './instances'

/** The page about one instance that the app shows below its own title bar. */

const style = `
*{box-sizing:border-box}
body{margin:0;padding:12px 12px 32px;background:#f4f5f7;color:#23262b;font:16px/1.6 system-ui,sans-serif;overflow-wrap:anywhere}
section{background:#fff;border-radius:12px;padding:16px;margin-bottom:12px}
h1{margin:0 0 4px;font-size:20px;line-height:1.4}
h2{margin:0 0 8px;font-size:17px}
h3{margin:0;font-size:16px}
p{margin:0;white-space:pre-wrap}
.soft{color:#6b7079;font-size:14px}
.state{display:inline-block;margin-top:10px;padding:2px 12px;border-radius:99px;background:#f4f5f7;font-size:14px}
.s0{background:#fdecec;color:#ce0000}.s10{background:#e8f5ec;color:#1b7a3d}.s12{background:#fdf0e3;color:#a65300}
dl{margin:0}
dl div{padding:9px 0;border-top:1px solid #eceef1}
dl div:first-child{border-top:0}
dl div:last-child{padding-bottom:0}
dt{color:#6b7079;font-size:14px}
dd{margin:0;white-space:pre-wrap}
dd img{vertical-align:top;width:88px;height:88px;object-fit:cover;border-radius:8px;margin:6px 8px 0 0}
dd a{display:block;padding:9px 0;color:#1c62b9}
ol{list-style:none;margin:0;padding:0}
li{position:relative;padding:0 0 18px 24px;border-left:2px solid #e3e5e9;margin-left:6px}
li:last-child{border-color:transparent;padding-bottom:0}
li:before{content:"";box-sizing:border-box;position:absolute;left:-10px;top:4px;width:18px;height:18px;border-radius:50%;background:#1b7a3d;border:3px solid #fff}
li:first-child:before{box-shadow:0 -6px #fff}
li.open:before{background:#ce0000}
.part{margin-top:8px;padding:10px 12px;border-radius:8px;background:#f7f8fa}
.part dl div{border:0;padding:4px 0 0}`

/**
 * The title comes in as plain text and is escaped here, but the body counts as finished markup, so
 * callers must escape what they put into it.
 */
function page(title: string, body: string, status = 200): Response {
  const head = `<meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><meta name="referrer" content="no-referrer">`
  const markup = `<!doctype html><html lang="zh">${head}<title>${escaped(title)}</title><style>${style}</style><body id="processSheet">${body}</body></html>`
  return webPage(
    markup,
    {
      'Cache-Control': 'no-store',
      // Nothing that people have written runs here. In a closed frame iPhones take 'self' for no address at all.
      'Content-Security-Policy': "default-src 'none'; style-src 'unsafe-inline'; img-src *",
    },
    status,
  )
}

/**
 * The type decides how a value is read: 10 is a list of ids shown as pictures, 9 a list of files
 * shown as links, and the rest is text, with lists joined by "、". Undefined, an empty list or, for
 * 9 and 10, a value that is no list gives an empty string, which marks the field as unfilled. A 0
 * becomes "0" and stays visible.
 */
function shown(value: FieldValue | undefined, type: number): string {
  const list = Array.isArray(value) ? value : []
  const address = (id: unknown) => `/files/${encodeURIComponent(String(id))}`
  if (type === 10) return list.map(id => `<img src="${address(id)}" alt="">`).join('')
  if (type !== 9) return escaped(Array.isArray(value) ? value.join('、') : String(value ?? ''))
  return list
    .map(file =>
      typeof file === 'string'
        ? ''
        : `<a href="${address(file.path)}" target="_blank" rel="noopener">${escaped(file.name)}</a>`,
    )
    .join('')
}

/** Only what holds something. */
function filled(fields: FormField[], values: Values): string {
  const rows = fields.map(({ name, nameDisp, dataType }) => {
    const value = shown(values[name], Number(dataType))
    // An empty value makes the whole row an empty string, so its label disappears with it.
    return value && `<div><dt>${escaped(nameDisp)}</dt><dd>${value}</dd></div>`
  })
  // With no row left this is '' and not an empty list, which lets the page show "尚未填写" instead.
  return rows.some(Boolean) ? `<dl>${rows.join('')}</dl>` : ''
}

function steps({ tenant }: Call, { instance }: Place): string {
  const handler = (open: boolean, fields: FormField[], { userId, decision, values }: Part) => {
    // An open part without a decision is waiting; one that closed without a decision takes the
    // name of action 0.
    const what = open && !decision ? '待处理' : actionName(decision?.action ?? 0)
    const name = nameOf(tenant, userId) || '待选择执行人'
    const time = decision ? `<p class="soft">${minute(decision.time)}</p>` : ''
    const explain = decision?.explain ? `<p>${escaped(decision.explain)}</p>` : ''
    // A part's values appear only once it has been decided.
    const form = decision ? filled(fields, values) : ''
    return `<div class="part"><p><b>${escaped(name)}</b>　${what}</p>${time}${explain}${form}</div>`
  }
  return instance.visits
    .map(visit => {
      const { name, fields = [] } = stationOf(instance, visit)
      const parts = involved(instance, visit)
      // One open part is enough to turn the step's dot red, while each block below still tells its
      // own part's status.
      const open = parts.some(part => isOpen(instance, visit, part))
      const handlers = parts.map(part => handler(isOpen(instance, visit, part), fields, part))
      return `<li${open ? ' class="open"' : ''}><h3>${escaped(name)}</h3>${handlers.join('')}</li>`
    })
    .join('')
}

export const processSheet = anyone(call => {
  const { tenant, user, rest } = call
  const note = (text: string, status: number) => page(text, `<section><p>${escaped(text)}</p></section>`, status)
  if (!user) return note('登录已失效，请重新登录后查看', 401)
  try {
    const place = placeOf(tenant, user, rest)
    const { title, state, starterId, createTime, definition, values } = place.instance
    // Only states 0, 10 and 12 have colours of their own in the style; another number keeps the
    // plain grey of .state.
    return page(
      title,
      `<section><h1>${escaped(title)}</h1><p class="soft">${escaped(nameOf(tenant, starterId))} 发起于 ${minute(createTime)}</p><span class="state s${state}">${instanceStates[state].text}</span></section>
<section><h2>${escaped(definition.name)}</h2>${filled(definition.form, values) || '<p class="soft">尚未填写</p>'}</section>
<section><h2>处理过程</h2><ol>${steps(call, place)}</ol></section>`,
    )
  } catch (error) {
    // A Refusal becomes a readable page with its message; other errors are passed on.
    if (error instanceof Refusal) return note(error.message, 404)
    throw error
  }
})
