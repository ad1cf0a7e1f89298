/*
 * Describes the buttons of a text editor as data: a label, an icon and what pressing one does to
 * the text. A tool either carries out one edit through `run` or offers a row of `choices`, which
 * carry edits of their own; `source` and `full` have neither. Each edit takes a command chain and
 * returns it extended, but never executes it, so the caller must start the chain and run it.
 */
import type { ChainedCommands, Editor } from '@tiptap/core'
import type { IconName } from '../display/icon'
import type { EditorTool } from './text_tools'

interface Tool {
  label: string
  icon: IconName
  run?: (chain: ChainedCommands) => ChainedCommands
  /** What the tool has set at the cursor. */
  active?: Parameters<Editor['isActive']>
  /** Opens a row of choices instead. */
  choices?: Choice[]
}

export interface Choice {
  label: string
  /** A dot of this colour stands for the label. */
  color?: string
  run: (chain: ChainedCommands) => ChainedCommands
}

/**
 * The keys are shown to the user, and their order here is the order of the choices. Text and
 * background colours share this list.
 */
const colors = {
  红色: '#d61d1d',
  橙色: '#e67e22',
  黄色: '#f5c518',
  绿色: '#1f9d62',
  蓝色: '#2d6cdf',
  紫色: '#8e44ad',
  灰色: '#7f8c8d',
  黑色: '#23262b',
}

/**
 * 红色, for example, becomes a choice whose `run` calls `set(chain, '#d61d1d')`. 默认 is no part of
 * it, since it takes a colour away instead of setting one.
 */
const colorChoices = (set: (chain: ChainedCommands, color: string) => ChainedCommands): Choice[] =>
  Object.entries(colors).map(([label, color]) => ({ label, color, run: chain => set(chain, color) }))

/**
 * `as const` keeps 1, 2 and 3 as literal types; `setHeading` does not accept just any number as a
 * level.
 */
const levels = { 大标题: 1, 中标题: 2, 小标题: 3 } as const

/**
 * `active` names no node, only the attribute, so the button lights up in a paragraph and in a
 * heading alike.
 */
const align = (label: string, side: 'left' | 'center' | 'right'): Tool => ({
  label,
  icon: `align-${side}`,
  run: chain => chain.setTextAlign(side),
  active: [{ textAlign: side }],
})

export const editorTools: Record<EditorTool, Tool> = {
  source: { label: 'HTML源码', icon: 'source' },
  bold: { label: '加粗', icon: 'bold', run: chain => chain.toggleBold(), active: ['bold'] },
  underline: { label: '下划线', icon: 'underline', run: chain => chain.toggleUnderline(), active: ['underline'] },
  italic: { label: '斜体', icon: 'italic', run: chain => chain.toggleItalic(), active: ['italic'] },
  strike: { label: '删除线', icon: 'strike', run: chain => chain.toggleStrike(), active: ['strike'] },
  clear: { label: '清除格式', icon: 'eraser', run: chain => chain.unsetAllMarks().clearNodes().unsetTextAlign() },
  color: {
    label: '文字颜色',
    icon: 'text-color',
    choices: [
      { label: '默认', run: chain => chain.unsetColor() },
      ...colorChoices((chain, color) => chain.setColor(color)),
    ],
  },
  background: {
    label: '背景颜色',
    icon: 'marker',
    choices: [
      { label: '默认', run: chain => chain.unsetBackgroundColor() },
      ...colorChoices((chain, color) => chain.setBackgroundColor(color)),
    ],
  },
  quote: { label: '引用', icon: 'quote', run: chain => chain.toggleBlockquote(), active: ['blockquote'] },
  heading: {
    label: '标题',
    icon: 'heading',
    active: ['heading'],
    choices: [
      { label: '正文', run: chain => chain.setParagraph() },
      ...Object.entries(levels).map(([label, level]) => ({
        label,
        // Sets and does not toggle: choosing the same level twice keeps the heading, and 正文 is the
        // way back.
        run: (chain: ChainedCommands) => chain.setHeading({ level }),
      })),
    ],
  },
  bullets: { label: '无序列表', icon: 'bullets', run: chain => chain.toggleBulletList(), active: ['bulletList'] },
  numbers: { label: '有序列表', icon: 'numbers', run: chain => chain.toggleOrderedList(), active: ['orderedList'] },
  left: align('左对齐', 'left'),
  center: align('居中', 'center'),
  right: align('右对齐', 'right'),
  table: {
    label: '表格',
    icon: 'table',
    active: ['table'],
    choices: [
      { label: '插入表格', run: chain => chain.insertTable({ rows: 3, cols: 3, withHeaderRow: false }) },
      { label: '加一行', run: chain => chain.addRowAfter() },
      { label: '加一列', run: chain => chain.addColumnAfter() },
      { label: '删除行', run: chain => chain.deleteRow() },
      { label: '删除列', run: chain => chain.deleteColumn() },
      { label: '删除表格', run: chain => chain.deleteTable() },
    ],
  },
  full: { label: '全屏', icon: 'expand' },
}
