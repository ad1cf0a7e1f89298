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

export type EditorTool = 'source' | (typeof textTools)[number]
