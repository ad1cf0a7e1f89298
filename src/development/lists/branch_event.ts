import { textOf } from '../../core/client/texts'
import type { Params } from '../../platform/windows/windows'

const branch = (id: unknown, name: unknown) => ({ id: textOf(id), name: textOf(name) })

/** The events in which pickers hand back a branch, and what each tells of it. */
export const branchEvents: Record<string, (detail: Params) => ReturnType<typeof branch>> = {
  toNames: ({ id, name }) => branch(id, name),
  toBumen: ({ peoplesectionid, sectionname }) => branch(peoplesectionid, sectionname),
}
