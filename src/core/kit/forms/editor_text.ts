import { type Editor, Extension, Mark, Node } from '@tiptap/core'
import Image from '@tiptap/extension-image'
import { TableKit } from '@tiptap/extension-table'
import TextAlign from '@tiptap/extension-text-align'
import { TextStyleKit } from '@tiptap/extension-text-style'
import StarterKit from '@tiptap/starter-kit'
import DOMPurify from 'dompurify'
import { markupOf } from '../display/plain_text'
import { markupRules } from '../display/rich_text'

const words = 'a, b, strong, i, em, u, s, strike, del, ins, sub, sup, small, big, mark'
const boxes = 'div, section, article, header, footer, center, figure, figcaption, dl, dt, dd, pre'
const blocks = `${boxes}, p, h1, h2, h3, h4, h5, h6, ul, ol, table, blockquote, hr`

const fontSizes = ['', 'x-small', 'small', 'medium', 'large', 'x-large', 'xx-large', 'xxx-large']

/** A table in the editor has no caption, and its cells alone tell how wide they are. */
function plainTable(table: HTMLTableElement): void {
  if (table.caption) {
    const line = document.createElement('div')
    line.style.textAlign = 'center'
    line.append(...table.caption.childNodes)
    table.before(line)
    table.deleteCaption()
  }
  for (const [at, { style }] of table.querySelectorAll('col').entries()) {
    const cell = table.rows[0]?.cells[at]
    if (cell && style.width.endsWith('%')) cell.style.width ||= style.width
  }
}

/** A text for the editor, cleaned. Colours and sizes stand on spans there, where its tools look for them. */
export function editable(text: string): string {
  const { body } = new DOMParser().parseFromString(DOMPurify.sanitize(markupOf(text), markupRules), 'text/html')
  body.querySelectorAll('table').forEach(plainTable)
  for (const element of body.querySelectorAll<HTMLElement>(`font, :is(${words})[style]`)) {
    const span = document.createElement('span')
    span.style.cssText = element.style.cssText
    span.append(...element.childNodes)
    element.append(span)
    if (!element.matches('font')) continue
    const { color, face, size } = element as HTMLFontElement
    span.style.color ||= color
    span.style.fontFamily ||= face
    span.style.fontSize ||= fontSizes[Number(size)] ?? ''
    element.replaceWith(span)
  }
  // The editor gives a blank line its height by itself.
  for (const br of body.querySelectorAll('br')) {
    const line = br.closest(blocks)
    if (line && !line.textContent && line.querySelectorAll('br, img, video, audio').length === 1) br.remove()
  }
  return body.innerHTML
}

/** The markup of what was written. A line left blank holds a break, or it would have no height elsewhere. */
export function writtenIn(editor: Editor): string {
  // Below a list or a table stands an empty line to write on; it is no part of the text.
  const markup = editor.getHTML().replace(/<p><\/p>$/, '')
  return markup.replace(/(<(p|div)\b[^<>]*>)(?=<\/\2>)/g, '$1<br>')
}

/** The styles of an element, but for those that the editor keeps in another way. */
function stylesWithout(...known: string[]) {
  return ({ style }: HTMLElement) => {
    const rest = document.createElement('span').style
    rest.cssText = style.cssText
    for (const property of ['font-weight', 'font-style', 'text-decoration', ...known]) rest.removeProperty(property)
    return rest.cssText || null
  }
}

const looks = ['class', 'align', 'valign', 'width', 'height', 'bgcolor', 'border', 'cellpadding', 'cellspacing']

/** What no tool sets stays as it was written on a computer: indents, line heights, widths, borders. */
const Looks = Extension.create({
  name: 'looks',
  // Before the tools' own attributes, which then win.
  priority: 1000,
  addGlobalAttributes: () => [
    {
      types: 'nodes',
      attributes: { ...Object.fromEntries(looks.map(name => [name, {}])), style: { parseHTML: stylesWithout() } },
    },
    {
      types: ['textStyle'],
      attributes: {
        style: { parseHTML: stylesWithout('color', 'background', 'font', 'font-size', 'font-family', 'line-height') },
      },
    },
  ],
})

/** Which of its elements a part was written as. */
const writtenAs = (otherwise: string) => ({
  element: { default: otherwise, rendered: false, parseHTML: ({ localName }: HTMLElement) => localName },
})
const holdsBlocks = (box: HTMLElement) => !!box.querySelector(blocks)

/** A line of text; many computers write it as a `<div>`. */
const Paragraph = Node.create({
  name: 'paragraph',
  priority: 1000,
  group: 'block',
  content: 'inline*',
  addAttributes: () => writtenAs('p'),
  parseHTML: () => [{ tag: 'p' }, { tag: boxes, getAttrs: box => !holdsBlocks(box) && null }],
  renderHTML: ({ node, HTMLAttributes }) => [node.attrs.element, HTMLAttributes, 0],
  // The first line that is pasted on a blank one brings its looks along, like all that follow.
  extendNodeSchema: ({ name }) => ({ definingForContent: name === 'paragraph' }),
  addCommands: () => ({
    setParagraph:
      () =>
      ({ commands }) =>
        commands.setNode('paragraph'),
  }),
})

/** Holds other lines, often with an alignment or a ground for them all. */
const Box = Node.create({
  name: 'box',
  group: 'block',
  content: 'block+',
  addAttributes: () => writtenAs('div'),
  parseHTML: () => [{ tag: boxes, getAttrs: box => holdsBlocks(box) && null }],
  renderHTML: ({ node, HTMLAttributes }) => [node.attrs.element, HTMLAttributes, 0],
})

/** Raised and lowered letters, and what else no tool sets. */
const Words = Mark.create({
  name: 'words',
  excludes: '',
  inclusive: false,
  addAttributes: () => writtenAs('span'),
  parseHTML: () => [{ tag: 'sub, sup, small, big, ins, mark' }],
  renderHTML: ({ mark, HTMLAttributes }) => [mark.attrs.element, HTMLAttributes, 0],
})

/** Recordings inside a text cannot be edited here, and stay as they are. */
const Recording = Node.create({
  name: 'recording',
  group: 'inline',
  inline: true,
  atom: true,
  parseHTML: () => [{ tag: 'video' }, { tag: 'audio' }],
  addAttributes: () => ({ markup: { default: '', parseHTML: ({ outerHTML }) => outerHTML } }),
  renderHTML: ({ node }) =>
    new DOMParser().parseFromString(editable(node.attrs.markup), 'text/html').body.firstElementChild!,
})

/** All that a text may hold. */
export const textParts = [
  StarterKit.configure({ link: { openOnClick: false }, paragraph: false, codeBlock: false }),
  TextStyleKit,
  TextAlign.configure({ types: ['heading', 'paragraph'] }),
  Image.configure({ inline: true, allowBase64: true }),
  TableKit,
  Looks,
  Paragraph,
  Box,
  Words,
  Recording,
]
