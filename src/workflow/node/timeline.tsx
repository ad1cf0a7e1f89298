/** The way that an instance has gone so far. */
export function Timeline(_: { workflowId: string; flowTitle?: string }) {
  return null
}
