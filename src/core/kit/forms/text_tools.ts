export const textTools = [
  'bold',
  'underline',
  'italic',
  'strike',
  'clear',
  'color',
  'background',
  'quote',
  'heading',
  'bullets',
  'numbers',
  'left',
  'center',
  'right',
] as const

/** What texts need that are written on a phone from beginning to end: the markup itself, tables, and the whole screen. */
export const allTools = ['source', ...textTools, 'table', 'full'] as const

export type EditorTool = (typeof allTools)[number]
